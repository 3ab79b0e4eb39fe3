namespace MORV.Client;

/// <summary>The board's HUD in the twilight halls: the runes that hold at this depth, and who of the party has answered a trial.</summary>
public sealed class TwilightHallsBoardHUDUI : EventBoardHUDUI
{
    [TemplateIDField] private readonly int m_runeEntryTID;
    private readonly EntryListElement m_runesAnchor = null!;
    private readonly SceneObject m_runesPanel = null!;

    /// <summary>On the party's portraits, in their order.</summary>
    private readonly List<SceneObject> m_answeredMarks = [];

    protected override bool IsVisitOpen => Session.ActivitySaveData.TwilightHallsSessionActive;

    protected override bool IsLeaving => LoadingOverlay.IsShown || UIManager.Instance.IsOpen<TwilightHallsDefeatUI>();

    protected override void OnActivated()
    {
        base.OnActivated();
        m_runesAnchor.ClearEntries();
        var runes = (Session.CurrentGameMode?.CreateEncounterOwner(Session) as TwilightHallsEncounterOwner)?.Runes ?? [];

        // With the last boss beaten the walk is over, and none hold any more.
        m_runesPanel.IsActive = runes.Count > 0;
        foreach (var rune in runes)
            m_runesAnchor.AddEntry<RuneEntry>(m_runeEntryTID)?.Initialize(rune, isInactive: false, displayDifficulty: false);
        RefreshVisit();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_runesAnchor.ClearEntries();
    }

    protected override void RefreshVisit()
    {
        var party = Session.GetTeamByType(Session.CurrentGameModeTID)?.Select(Session.GetCombatantSaveData).OfType<CombatantSaveData>().ToList() ?? [];
        foreach (var (index, mark) in m_answeredMarks.Index())
            mark.IsActive = Session.ActivitySaveData.HeroAlreadyUsedInTwilightHallsSkillCheck(party.ElementAtOrDefault(index)?.CombatantTID ?? tid.NULL);
    }
}
