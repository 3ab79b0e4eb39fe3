namespace MORV.Tests;

/// <summary>A place that opens after a board's story tells players who come too early which board that is.</summary>
public sealed class ClosedPlacesNameTheirBoard : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var texts = content.Get<LocSettings>("settings/texts");
        var dungeons = content.Get<DungeonSettings>("settings/dungeons");
        (LocalizationText Text, int RequirementsTID)[] places =
        [
            (texts.PvPLockedText, content.Get<PvPSettings>("settings/pvp").UnlockRequirementsTID),
            (texts.ReachPlayerLevel30, content.Get<TournamentSettings>("settings/tournaments").UnlockRequirementsTID),
            (texts.GuildsLockedText, content.Get<GuildSettings>("settings/guilds").UnlockRequirementsTID),
            (texts.TowerLockedText, content.Get<TowerSettings>("settings/tower").UnlockRequirementsTID),
            (texts.BountyBoardsLockedText, content.Get<BountyBoardSettings>("settings/bounty-board").m_unlockRequirementsTID),
            (texts.RotatingDungeonModeLockedText, dungeons.RotatingDungeonUnlockRequirementListTID),
            (texts.HeroArenaModeLockedText, dungeons.HeroArenaUnlockRequirementListTID),
            (texts.BossBattleModeLockedText, dungeons.BossBattleUnlockRequirementListTID),
            (texts.FactionStrongholdModeLockedText, dungeons.FactionStrongHoldUnlockRequirementListTID),
        ];
        foreach (var (text, requirementsTID) in places)
        {
            foreach (var requirement in content.Find<RequirementListTemplate>(requirementsTID)!.Requirements.OfType<ReqHasCompletedStoryForBoard>())
                CheckText(texts, text, requirement.m_boardTID);
        }
        var firstJourney = content.Get<AdventureMapSettings>("settings/adventure-map").MapNodes[0].GetLevelInfo((int)MapMode.Normal)!;
        CheckText(texts, texts.BoardJourneyLockedText, firstJourney.RequiredBoardCompleteTIDs[0]);
        foreach (var dungeon in content.All<DungeonTemplate>("dungeons").Where(dungeon => dungeon.m_boardToCompleteTID != tid.NULL))
            CheckText(texts, dungeon.Type!.GetThisDungeonLockedText(texts), dungeon.m_boardToCompleteTID);

        void CheckText(TemplateObject template, LocalizationText text, int boardTID)
        {
            var board = content.Find<BoardTemplate>(boardTID)!.Appearance!.Name.Text;
            if (!text.Text.Contains(board))
                report.Error(template, text.SectionKey, $"must name {board}, after which the place opens");
        }
    }
}
