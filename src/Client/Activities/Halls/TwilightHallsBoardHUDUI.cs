namespace MORV.Client;

/// <summary>The board's HUD in the twilight halls: the runes of this difficulty, and which heroes have already taken a skill check.</summary>
public sealed class TwilightHallsBoardHUDUI : EventBoardHUDUI
{
    [FromLayout, TemplateIDField] private readonly int m_runeEntryTID;
    [FromLayout] private readonly EntryListElement m_runesAnchor = null!;
    [FromLayout] private readonly SceneObject m_runesPanel = null!;

    /// <summary>The marks on the party's portraits, in the same order.</summary>
    [FromLayout] private readonly List<SceneObject> m_answeredMarks = [];

    protected override bool IsVisitOpen => Session.ActivitySaveData.TwilightHallsSessionActive;

    protected override bool IsLeaving => LoadingOverlay.IsShown || UIManager.Instance.IsOpen<TwilightHallsDefeatUI>();

    protected override void OnActivated()
    {
        base.OnActivated();
        m_runesAnchor.ClearEntries();
        var runes = (Session.CurrentGameMode?.CreateEncounterOwner(Session) as TwilightHallsEncounterOwner)?.Runes ?? [];

        // Once the last boss is beaten, the session is over and no runes are active any more.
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
