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
            (texts.m_pvpLockedText, content.Get<PvPSettings>("settings/pvp").m_unlockRequirementsTID),
            (texts.m_reachPlayerLevel30, content.Get<TournamentSettings>("settings/tournaments").m_unlockRequirementsTID),
            (texts.m_guildsLockedText, content.Get<GuildSettings>("settings/guilds").m_unlockRequirementsTID),
            (texts.m_towerLockedText, content.Get<TowerSettings>("settings/tower").m_unlockRequirementsTID),
            (texts.m_bountyBoardsLockedText, content.Get<BountyBoardSettings>("settings/bounty-board").m_unlockRequirementsTID),
            (texts.m_rotatingDungeonModeLockedText, dungeons.m_rotatingDungeonUnlockRequirementListTID),
            (texts.m_heroArenaModeLockedText, dungeons.m_heroArenaUnlockRequirementListTID),
            (texts.m_bossBattleModeLockedText, dungeons.m_bossBattleUnlockRequirementListTID),
            (texts.m_factionStrongholdModeLockedText, dungeons.m_factionStrongholdUnlockRequirementListTID),
        ];
        foreach (var (text, requirementsTID) in places)
        {
            foreach (var requirement in content.Find<RequirementListTemplate>(requirementsTID)!.Requirements.OfType<ReqHasCompletedStoryForBoard>())
                CheckText(texts, text, requirement.m_boardTID);
        }
        var firstJourney = content.Get<AdventureMapSettings>("settings/adventure-map").m_mapNodes[0].GetLevelInfo((int)MapMode.Normal)!;
        CheckText(texts, texts.m_boardJourneyLockedText, firstJourney.m_requiredBoardCompleteTIDs[0]);
        foreach (var dungeon in content.All<DungeonTemplate>("dungeons").Where(dungeon => dungeon.m_boardToCompleteTID != tid.NULL))
            CheckText(texts, dungeon.m_type!.GetThisDungeonLockedText(texts), dungeon.m_boardToCompleteTID);

        void CheckText(TemplateObject template, LocalizationText text, int boardTID)
        {
            var board = content.Find<BoardTemplate>(boardTID)!.m_appearance!.Name.Text;
            if (!text.Text.Contains(board))
                report.Error(template, text.SectionKey, $"must name {board}, after which the place opens");
        }
    }
}
