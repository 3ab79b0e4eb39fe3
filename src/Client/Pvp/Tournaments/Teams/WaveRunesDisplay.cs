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

    /// <param name="initInfo">If null or without a host, there are no runes.</param>
    /// <param name="team">The members, null for an empty place.</param>
    public void Initialize(CombatPhaseInitInfo? initInfo, IEnumerable<CombatantInstance?> team)
    {
        DestroyRuneEntries();
        m_waveRuneDisplays.ForEach(place => place.Root.IsActive = false);
        if (initInfo?.HostRunes is not { Count: >= TournamentHostTemplate.RUNE_SLOTS } runes)
            return;

        var members = team.ToList();
        var targets = new CombatTargetData(members.FirstOrDefault());
        foreach (var member in members.OfType<CombatantInstance>())
            targets.AddPrimary(member);
        var participant = new EventParticipant(Session, targets);
        var first = m_teamID == CombatTeamID.Player ? 0 : TournamentHostTemplate.RUNE_SLOTS / 2;
        foreach (var (index, place) in m_waveRuneDisplays.Index())
        {
            if (runes.ElementAtOrDefault(first + index) is { m_runeTID: not tid.NULL } rune)
                CreateWaveRuneEntry(rune.m_runeTID, place, RequirementsHelper.TestRequirement(rune.m_requirementTID, participant));
        }
    }

    protected override void OnDeactivated() => DestroyRuneEntries();

    private void CreateWaveRuneEntry(int runeTID, WaveRuneDisplay place, bool enabled)
    {
        place.Root.IsActive = m_inactiveAction == InactiveAction.Nothing || enabled == (m_inactiveAction == InactiveAction.HideRoot);
        if (GameObjectPool.GetFromPool<RuneEntry>(m_runeEntryTID, place.RuneAnchor) is not { } entry)
            return;
        entry.Owner.IsActive = true;
        entry.Initialize(runeTID, isInactive: !enabled, displayDifficulty: false);
        m_runeEntries.Add(entry);
    }

    private void DestroyRuneEntries() => GameObjectPool.ReleaseAllToPool(m_runeEntries);
}

/// <summary>The place of one rune.</summary>
public sealed class WaveRuneDisplay : Component
{
    [FromLayout] private readonly SceneObject m_runeAnchor = null!;

    public SceneObject Root => Owner;
    public SceneObject RuneAnchor => m_runeAnchor;
}
