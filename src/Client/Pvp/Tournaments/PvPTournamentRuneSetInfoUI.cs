namespace MORV.Client;

/// <summary>Describes a host's rules for the player's teams in words, with a countdown if the host hasn't opened yet.</summary>
public sealed class PvPTournamentRuneSetInfoUI : RuneSetInfoUI
{
    [FromLayout] private readonly SceneObject m_timerRoot = null!;

    private PvPTournamentActivityTemplate? m_activityTemplate;
    private TournamentHostTemplate? m_hostTemplate;
    private FactionDescriptorTemplate? m_factionTemplate;

    /// <summary>Shows the rules of an activity's host until the host opens.</summary>
    public static PvPTournamentRuneSetInfoUI? OpenUI(PvPTournamentActivityTemplate activity)
    {
        var screen = UIManager.OpenTracked<PvPTournamentRuneSetInfoUI>(MORVUISettings.Instance.PvPTournamentRuneSetInfoUITID);
        screen?.Initialize(activity);
        return screen;
    }

    /// <param name="showTimer">Only selects the layout: without an activity there is no countdown.</param>
    public static PvPTournamentRuneSetInfoUI? OpenUI(int hostTID, bool showTimer)
    {
        if (hostTID == tid.NULL)
            return null;
        var settings = MORVUISettings.Instance;
        var screen = UIManager.OpenTracked<PvPTournamentRuneSetInfoUI>(
            showTimer ? settings.PvPTournamentRuneSetInfoUITID : settings.PvPTournamentRuneSetInfoNoTimerUITID);
        screen?.Initialize(hostTID);
        return screen;
    }

    /// <summary>Shows the rules and the countdown. Without an activity, the screen closes.</summary>
    public void Initialize(PvPTournamentActivityTemplate? activity)
    {
        m_activityTemplate = activity;
        if (activity is null)
        {
            OnCloseClicked();
            return;
        }
        ShowHost(activity.HostTemplateTID);
        m_timerRoot.IsActive = true;
        UpdateTimeText();
    }

    public void Initialize(int hostTID)
    {
        m_activityTemplate = null;
        ShowHost(hostTID);
        m_timerRoot.IsActive = false;
    }

    /// <summary>Loads the host and its faction, unless they are loaded already.</summary>
    public void UpdateCachedItems(int hostTID)
    {
        if (m_hostTemplate?.TID != hostTID)
            m_hostTemplate = Session.Loader.LoadAsset<TournamentHostTemplate>(hostTID);
        if (m_factionTemplate?.TID != m_hostTemplate?.FactionTID)
            m_factionTemplate = Session.Loader.LoadAsset<FactionDescriptorTemplate>(m_hostTemplate?.FactionTID ?? tid.NULL);
    }

    /// <summary>Doesn't call the base method, because the runes of the week have nothing to do with a tournament.</summary>
    protected override void OnActivated() => m_runeSetResetTimeText.OnCountdownComplete = OnCloseClicked;

    protected override void OnDeactivated()
    {
        m_activityTemplate = null;
        m_hostTemplate = null;
        m_factionTemplate = null;
    }

    protected override void CreateEntries()
    {
        var runes = m_hostTemplate?.HostRunes ?? [];
        foreach (var rune in runes.Take(runes.Count / 2))
            m_entryAnchor.AddEntry<RuneSetInfoEntry>(m_runeSetInfoEntryTID)?.Initialize(rune.m_runeTID, rune.m_requirementTID);
    }

    /// <summary>Closes the screen if the host is already open.</summary>
    protected override void UpdateTimeText()
    {
        var start = m_activityTemplate!.GetStartTime(Session.UtcNow);
        m_runeSetResetTimeText.SetEndTime(start);
        if (start <= Session.UtcNow)
            OnCloseClicked();
    }

    private void ShowHost(int hostTID)
    {
        UpdateCachedItems(hostTID);
        m_nameText.SetMadlibArgs("Faction", m_factionTemplate?.DisplayName);
        m_entryAnchor.ClearEntries();
        CreateEntries();
    }
}
