namespace MORV.Tests;

/// <summary>
/// Every step has the reward sets that its fights and treasure cards refer to. In the campaign, fights pay more from step to step, and each
/// quest and each card with a text has a picture of its own in its board's folder.
/// </summary>
public sealed class BoardsPayAndDiffer : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var loader = new AssetLoader(content);
        foreach (var board in content.All<BoardTemplate>())
            CheckSets(board, loader, report);

        List<BoardTemplate> campaign = [.. content.Get<BoardSettings>("settings/board").CampaignBoardTIDs.Select(loader.Require<BoardTemplate>)];
        CheckPayGrows(campaign, report);
        foreach (var board in campaign)
            CheckPictures(board, content, loader, report);
    }

    private static void CheckSets(BoardTemplate board, AssetLoader loader, ContentReport report)
    {
        foreach (var (index, step) in board.BoardStorySteps.Index())
        {
            var sets = step.Tiles.SelectMany(tile => Cards(tile, loader))
                .Select(card => (card as EncounterCardTemplate)?.m_winRewards ?? (card as TreasureCardTemplate)?.RewardsProvider)
                .OfType<BoardSetRewardsProvider>().Select(pay => pay.m_rewardsSetName).Distinct();
            foreach (var set in sets.Where(set => step.GetRewardsByName(set) is null))
                report.Error(board, $"m_boardStorySteps[{index}]", $"a card would pay nothing: add the reward set \"{set}\"");
        }
    }

    private static void CheckPayGrows(List<BoardTemplate> campaign, ContentReport report)
    {
        Dictionary<string, int> last = [];
        foreach (var board in campaign)
        {
            foreach (var set in board.BoardStorySteps.SelectMany(step => step.BoardRewardSets))
            {
                var gold = set.RewardSetSKUs.Where(pay => pay.ID == Roster.GOLD).Sum(pay => pay.Amount);
                if (gold < last.GetValueOrDefault(set.RewardSetName))
                    report.Error(board, "m_boardStorySteps", $"\"{set.RewardSetName}\" pays {gold} gold, less than an earlier step");
                last[set.RewardSetName] = gold;
            }
        }
    }

    private static void CheckPictures(BoardTemplate board, ContentLibrary content, AssetLoader loader, ContentReport report)
    {
        bool IsOwn(int picture) => content.Index.PathOf(picture)?.StartsWith($"art/cards/{board.name}/") == true;

        var cards = board.BoardStorySteps.SelectMany(step => step.Tiles).Distinct().SelectMany(tile => Cards(tile, loader)).Distinct()
            .Where(card => card is JournalCardTemplate or AdventureCardTemplate or SkillCheckCardTemplate or CasinoCardTemplate
                or MerchantCardTemplate);
        HashSet<int> pictures = [];
        foreach (var card in cards.Where(card => !IsOwn(card.Appearance!.SpriteTID) || !pictures.Add(card.Appearance.SpriteTID)))
            report.Error(card, "m_appearance", $"give it a picture of its own in art/cards/{board.name}");
        foreach (var quest in board.BoardStorySteps.SelectMany(step => step.QuestList).Where(quest => !IsOwn(quest.m_pictureTID)))
            report.Error(board, nameof(quest.m_pictureTID), $"give the quest {quest.Title?.Text} a picture in art/cards/{board.name}");
    }

    private static IEnumerable<CardTemplate> Cards(int tileTID, AssetLoader loader) => loader.LoadAsset<TileTemplate>(tileTID)?.Function switch
    {
        DeckTileFunction draw => loader.Require<DeckTemplate>(draw.m_deckTID).Cards.Select(card => loader.Require<CardTemplate>(card.CardTID)),
        RandomizedTileFunction dip => dip.GetCandidates(loader).SelectMany(tile => Cards(tile.TID, loader)),
        _ => [],
    };
}
