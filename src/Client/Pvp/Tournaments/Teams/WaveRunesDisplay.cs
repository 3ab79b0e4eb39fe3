namespace MORV.Client;

/// <summary>The host's runes for one team. A rune whose condition the team doesn't meet is grey or hidden.</summary>
public sealed class WaveRunesDisplay : Component
{
    /// <summary>What a rune's place does when the team doesn't meet the rune's condition.</summary>
    public enum InactiveAction
    {
        /// <summary>The place is always shown.</summary>
        Nothing,

        /// <summary>The place is only shown while the condition is met.</summary>
        HideRoot,

        /// <summary>The place is only shown while the condition isn't met.</summary>
        ShowRoot,
    }

    /// <summary>The side whose runes it shows.</summary>
    [FromLayout] private readonly CombatTeamID m_teamID = CombatTeamID.Player;

    [FromLayout, TemplateIDField] private readonly int m_runeEntryTID;
    [FromLayout] private readonly List<WaveRuneDisplay> m_waveRuneDisplays = [];
    [FromLayout] private readonly InactiveAction m_inactiveAction;

    private readonly List<RuneEntry> m_runeEntries = [];

    private CombatPhaseInitInfo? m_initInfo;

    /// <param name="initInfo">If null or without a host, there are no runes.</param>
    /// <param name="team">The members, null for an empty place.</param>
    public void Initialize(CombatPhaseInitInfo? initInfo, IEnumerable<CombatantInstance?> team)
    {
        m_initInfo = initInfo;
        RecreateRuneEntries(team);
    }

    public void RecreateRuneEntries(IEnumerable<CombatantInstance?> team)
    {
        DestroyRuneEntries();
        CreateRuneEntries(team);
    }

    public void DestroyRuneEntries() => GameObjectPool.ReleaseAllToPool(m_runeEntries);

    public void CreateRuneEntries(IEnumerable<CombatantInstance?> team)
    {
        m_waveRuneDisplays.ForEach(place => place.Root.IsActive = false);
        if (m_initInfo?.HostRunes is not { Count: >= TournamentHostTemplate.RUNE_SLOTS } runes)
            return;

        var members = team.ToList();
        var targets = new CombatTargetData(members.FirstOrDefault());
        foreach (var member in members.OfType<CombatantInstance>())
            targets.AddPrimary(member);
        var participant = new EventParticipant(Session, targets);
        var first = m_teamID == CombatTeamID.Player ? 0 : TournamentHostTemplate.RUNE_SLOTS / 2;
        foreach (var (index, rune) in runes.Skip(first).Take(TournamentHostTemplate.RUNE_SLOTS / 2).Index())
            CreateWaveRuneEntry(rune.m_runeTID, index, RequirementsHelper.TestRequirement(rune.m_requirementTID, participant));
    }

    /// <summary>Shows a rune in one of the places. Does nothing if there is no such rune or place.</summary>
    /// <param name="enabled">Whether the team meets the rune's condition.</param>
    public void CreateWaveRuneEntry(int runeTID, int index, bool enabled)
    {
        if (runeTID == tid.NULL || m_waveRuneDisplays.ElementAtOrDefault(index) is not { } place)
            return;
        place.Root.IsActive = m_inactiveAction == InactiveAction.Nothing || enabled == (m_inactiveAction == InactiveAction.HideRoot);
        if (GameObjectPool.GetFromPool<RuneEntry>(m_runeEntryTID, place.RuneAnchor) is not { } entry)
            return;
        entry.Owner.IsActive = true;
        entry.Initialize(runeTID, isInactive: !enabled, displayDifficulty: false);
        m_runeEntries.Add(entry);
    }

    protected override void OnDeactivated() => DestroyRuneEntries();
}

/// <summary>The place of one rune.</summary>
public sealed class WaveRuneDisplay : Component
{
    [FromLayout] private readonly SceneObject m_runeAnchor = null!;

    public SceneObject Root => Owner;
    public SceneObject RuneAnchor => m_runeAnchor;
}
