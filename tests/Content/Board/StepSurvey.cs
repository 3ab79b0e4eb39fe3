using static MORV.Shared.TileTypeMovementCounter;

namespace MORV.Tests;

/// <summary>Sets up one story step, and looks for anything that would trap or cheat a player.</summary>
internal sealed class StepSurvey(GameSession session, BoardTemplate template, int stepIndex)
{
    private readonly BoardInstance m_board = BoardInstance.Create(new(new() { m_boardTID = template.TID }, isSimulated: true), session)!;

    private BoardStoryStep Step => template.BoardStorySteps[stepIndex];

    public IEnumerable<string> FindFaults()
    {
        try
        {
            m_board.InitLayout(stepIndex, null, initTiles: true, throwExceptions: true);
        }
        catch (InvalidOperationException fault)
        {
            return [fault.Message];
        }

        return m_board.FindTileByIndex(0) is { } start
            ? [.. CheckRoads(start), .. m_board.Tiles.SelectMany(CheckTile), .. CheckQuests()]
            : ["there is no tile 0, on which the token starts"];
    }

    private IEnumerable<string> CheckRoads(TileInstance start)
    {
        var reached = Reach(start);
        foreach (var tile in m_board.Tiles)
        {
            if (!reached.Contains(tile))
                yield return $"no road leads to tile {tile.TileIndex}";
            else if (!WaysOut(tile).Any())
                yield return $"tile {tile.TileIndex} is a dead end: give it an exit, or a ferry";
            else if (reached.All(other => WaysOut(other).Any()) && !Reach(tile).Contains(start))
                yield return $"no road leads back from tile {tile.TileIndex}";

            if (Step.QuestList.Any(
                quest => template.GetStoryStep(quest.GetNextStoryStep(stepIndex))?.Tiles.ElementAtOrDefault(tile.TileIndex) == 0))
                yield return $"the token may stand on tile {tile.TileIndex}, which the next step lacks";
            if (Step.QuestList.Any(quest => EndsOn(quest, tile)
                && template.GetStoryStep(quest.GetNextStoryStep(stepIndex))?.GetTileTemplateByIndex(session.Loader, tile.TileIndex)?.HasBlockade == true))
                yield return $"the quest ends on tile {tile.TileIndex}, where the next step has a closed gate: the token couldn't move on";
        }
    }

    private IEnumerable<string> CheckTile(TileInstance tile)
    {
        var looks = session.Loader.LoadAsset<TileAppearanceTable>(tile.CurrentConnectionPolicy!.AppearanceTID)!.m_appearances.OfType<TileAppearanceEntry>();
        foreach (var form in Forms(tile).SelectMany(forms => forms))
        {
            if (!looks.Any(look => look.m_descriptorTIDs.TrueForAll(form.DescriptorTIDs.Contains)))
                yield return $"tile {tile.TileIndex} is invisible: none of the looks in its road's m_appearanceTID matches its descriptors";

            if (form.HasBlockade && !AsksSomething(form))
                yield return $"the gate on tile {tile.TileIndex} can open without a fight or a question: let it draw only those";

            if (form.Function is TeleportTileFunction teleport)
            {
                if (m_board.FindTileByIndex(teleport.m_destinationTileIndex) is not { } destination)
                    yield return $"the ferry on tile {tile.TileIndex} goes to a tile that doesn't exist";
                else if (Forms(destination).Any(forms => forms.Any(there => there.HasBlockade)))
                    yield return $"the ferry on tile {tile.TileIndex} ends on a gate, which would open without a fight";
                else if (destination.IsHomeTile)
                    yield return $"the ferry on tile {tile.TileIndex} ends at home, which only repairs and gives something when the token walks there";
            }

            if (form.Function is DeckTileFunction draw
                && (!Cards(draw).Any() || !(draw.m_loop || session.Loader.Require<DeckTemplate>(draw.m_deckTID).CanLoop)))
                yield return $"the deck of tile {tile.TileIndex} can run empty: give it cards that pass the tile's filter, and let it loop";
        }
    }

    // The story must not depend on what a lucky dip becomes. A side quest may.
    private IEnumerable<string> CheckQuests()
    {
        // On an event's board, the session ends by other rules.
        if (Step.QuestCount == 0 && session.GetGameModeOfBoard(template.TID) is not MORVActivityTemplate)
            yield return "without a quest the story never gets past this step";

        foreach (var quest in Step.QuestList.Where(
            quest => !m_board.Tiles.Any(tile => Forms(tile).All(forms => Counts(quest, tile, forms)))))
            yield return $"no tile is sure to count for the quest {quest.Title?.Text}";

        var provider = Step.SideQuestProvider;
        foreach (var quest in Enumerable.Range(0, provider?.GetSideQuestIDCount(session) ?? 0)
            .Select(id => provider!.GetSideQuestByID(session, id)!))
        {
            if (m_board.Tiles.Count(tile => Forms(tile).Any(forms => Counts(quest, tile, forms))) is var most && most < quest.Target)
                yield return $"the side quest {quest.Title?.Text} asks for {quest.Target}, but only {most} tiles can count for it";
        }
    }

    /// <summary>Whether the quest can be completed only on this tile.</summary>
    private bool EndsOn(BoardQuest quest, TileInstance tile) =>
        quest.m_progressCounter?.MoveType is TileMoveType.Land or TileMoveType.Resolve
            && m_board.Tiles.Where(other => Forms(other).Any(forms => Counts(quest, other, forms))).SequenceEqual([tile]);

    private bool Counts(BoardQuest quest, TileInstance tile, IEnumerable<TileTemplate> tiers)
    {
        var isWalkedOnto = m_board.Tiles.Any(other => BoardInstance.ExpandNeighbors(other).Contains(tile));
        return isWalkedOnto && quest.m_progressCounter is { } counter
            && tiers.Any(form => counter.TileTypeMatches(form.DescriptorTIDs) && counter.MoveType switch
        {
            TileMoveType.Teleport => form.Function is TeleportTileFunction,
            TileMoveType.Fail => AsksSomething(form),
            TileMoveType.Resolve => PushedTo(tile, form.Function) is null,
            _ => true,
        });
    }

    private bool AsksSomething(TileTemplate form) =>
        form.Function is DeckTileFunction draw && Cards(draw).All(card => !card.IsDisplayOnly);

    private IEnumerable<CardTemplate> Cards(DeckTileFunction draw) =>
        session.Loader.Require<DeckTemplate>(draw.m_deckTID).Cards
            .Select(entry => session.Loader.Require<CardTemplate>(entry.CardTID))
            .Where(draw.MatchesFilter);

    /// <summary>Returns one entry for each thing that the tile can become by chance, with the templates that lead to it.</summary>
    private IEnumerable<TileTemplate[]> Forms(TileInstance tile)
    {
        var authored = Step.GetTileTemplateByIndex(session.Loader, tile.TileIndex)!;
        var choices = authored.Function switch
        {
            RandomizedTileFunction dip => dip.GetCandidates(session.Loader),
            ProxyTileFunction => session.BountyBoardSettings.BlockadeBountyTileTIDs.Select(session.Loader.Require<TileTemplate>),
            _ => [authored],
        };
        return choices.Select(choice => choice.Function is TieredTileFunction tiered
            ? [.. tiered.m_tiers.Select(tier => session.Loader.Require<TileTemplate>(tier.m_newTileTID))]
            : new[] { choice });
    }

    private IEnumerable<TileInstance> WaysOut(TileInstance tile) =>
        BoardInstance.ExpandNeighbors(tile)
            .Append(tile.GetActiveTileFunction() is TeleportTileFunction teleport ? m_board.FindTileByIndex(
                teleport.m_destinationTileIndex) : null)
            .Append(PushedTo(tile, tile.GetActiveTileFunction()))
            .OfType<TileInstance>();

    private static TileInstance? PushedTo(TileInstance tile, TileFunction? function) =>
        function?.GetPushLink(tile) is { } link and not TileLocalDirection.None ? tile.GetLinkedTile(link) : null;

    private HashSet<TileInstance> Reach(TileInstance start)
    {
        HashSet<TileInstance> reached = [start];
        for (var open = new Stack<TileInstance>([start]); open.TryPop(out var tile);)
        {
            foreach (var next in WaysOut(tile).Where(reached.Add))
                open.Push(next);
        }

        return reached;
    }
}
