namespace MORV.Shared;

// Runes and talents: which trigger each of them listens to, and how they are notified.
public sealed partial class CombatInstance
{
    private readonly TriggerRegistry<RuneInstance> m_registeredRunes = new();
    private readonly TriggerRegistry<TalentInstance> m_registeredTalents = new();

    public event Action? OnRunesChanged;
    public event Action<RuneInstance>? OnRuneActivated;

    /// <summary>Fires a trigger for the talents, with this fighter as the primary target, and then for the runes.</summary>
    public void ActivateTriggers<T>(CombatantInstance? primary, SkillActionInstanceInfo context) where T : RuneTrigger
    {
        ActivateTalentTrigger<T>(primary, context);
        ActivateRuneTrigger<T>(context, null);
    }

    /// <returns>Whether a talent acted.</returns>
    public bool ActivateTalentTrigger<T>(CombatantInstance? primaryTarget = null, SkillActionInstanceInfo? instanceInfo = null)
        where T : RuneTrigger
    {
        var listeners = m_registeredTalents.Find<T>();
        if (listeners is not null || instanceInfo is null)
            Log?.Invoke($"Talent Trigger Activated: {typeof(T).Name}{(listeners is null ? "\n---> No talents triggered" : "")}");
        if (listeners is null)
            return false;

        var acted = false;
        using var talents = listeners.Fire();
        foreach (var talent in talents)
        {
            if (!talent.ExecuteTalent(primaryTarget, instanceInfo))
                continue;
            acted = true;
            if (talent is { HasLimitedUses: true, CombatUsageLeft: < 1 })
                listeners.Items.Remove(talent);
        }
        return acted;
    }

    /// <returns>Whether a rune acted.</returns>
    public bool ActivateRuneTrigger<T>(CombatantInstance? combatant, EventData? additionalData = null) where T : RuneTrigger
    {
        if (combatant is null || m_registeredRunes.Find<T>() is not { } listeners)
            return false;

        var participant = listeners.SharedParticipant ??= RuneInstance.CreateParticipant(GameSession, combatant);
        participant.GetDataByType<CombatTargetData>()!.Reset(combatant);
        participant.GetDataByType<SkillDamageRecord>()!.Clear();
        using var scope = new EventDataScope(participant, additionalData);
        return ExecuteRunes(listeners, participant, null);
    }

    public bool ActivateRuneTrigger<T>(SkillActionInstanceInfo instance, CombatantInstance? optionalPrimary) where T : RuneTrigger =>
        m_registeredRunes.Find<T>() is { } listeners && ExecuteRunes(listeners, instance.Participant, optionalPrimary);

    public void InvertRuneTrigger<T>(SkillActionInstanceInfo instance) where T : RuneTrigger
    {
        if (m_registeredRunes.Find<T>() is not { } listeners)
            return;
        using var runes = listeners.Fire();
        foreach (var rune in runes)
            rune.Invert(instance.Participant);
    }

    /// <param name="team"><c>Invalid</c> if the rune serves both sides.</param>
    public void RegisterRune(RuneTemplate? template, CombatTeamID team = CombatTeamID.Invalid) =>
        AddRuneInstance(template?.CreateRuneInstance(this, team));

    public void RegisterCombatantRune(CombatantInstance fighter, RuneTemplate? template, CombatTeamID team = CombatTeamID.Invalid) =>
        AddRuneInstance(template?.CreateCombatantRuneInstance(this, fighter, team));

    /// <summary>Removes the first rune with this template.</summary>
    [PublicAPI]
    public void UnregisterRune(RuneTemplate? template) =>
        RemoveRuneInstance(m_registeredRunes.All.FirstOrDefault(rune => rune.Template == template));

    public void ClearRunes() => m_registeredRunes.Clear();

    public IEnumerable<RuneInstance> GetAllRunes(bool includeCombatantRunes) =>
        m_registeredRunes.All.Where(rune => includeCombatantRunes || rune is not CombatantRuneInstance);

    public IEnumerable<RuneInstance> GetRunesForTeam(CombatTeamID team) => m_registeredRunes.All.Where(rune => rune.TeamID == team);

    /// <returns>Null if the talent has no trigger.</returns>
    public TalentInstance? RegisterTalent(TalentTemplate template, CombatantInstance fighter)
    {
        if (template.m_talentBehavior is not IHasTriggers { Triggers: { } trigger } || template.CreateInstance(fighter) is not { } talent)
            return null;
        m_registeredTalents.Add(trigger, talent);
        return talent;
    }

    public void RemoveTalent(TalentInstance? talent)
    {
        if (talent?.Template.m_talentBehavior is IHasTriggers { Triggers: { } trigger })
            m_registeredTalents.Remove(trigger, talent);
    }

    public void ClearTalents() => m_registeredTalents.Clear();

    internal void NotifyRuneActivated(RuneInstance rune) => OnRuneActivated?.Invoke(rune);

    internal void ResetTalentTurnCounters()
    {
        ActiveCombatant?.PassiveTalents.ForEach(static talent => talent.ResetTurnUsage());
        ActiveCombatant?.Talents.ForEach(static talent => talent.ResetTurnUsage());
    }

    /// <summary>Called before the triggers of new waves fire.</summary>
    internal void NotifyTalentsOfWave() =>
        m_registeredTalents.Find<WaveStartedTrigger>()?.Items.ForEach(static talent => talent.OnWaveStarted());

    internal void AddWaveRunes(CombatTeamID team)
    {
        foreach (var runeTID in GetWaveRunes(team, ignoreRequirements: false))
            RegisterRune(GameSession.Loader.LoadAsset<RuneTemplate>(runeTID), team);
        OnRunesChanged?.Invoke();
    }

    internal void RemoveWaveRunes(CombatTeamID team)
    {
        foreach (var runeTID in GetWaveRunes(team, ignoreRequirements: true))
            RemoveRuneInstance(GetRunesForTeam(team).FirstOrDefault(rune => rune.Template.TID == runeTID));
        OnRunesChanged?.Invoke();
    }

    private static bool ExecuteRunes(
        TriggerRegistry<RuneInstance>.Listeners listeners, EventParticipant participant, CombatantInstance? primary)
    {
        var acted = false;
        using var runes = listeners.Fire();
        foreach (var rune in runes)
            acted |= rune.Execute(participant, rune.Template.m_runeTrigger!.OverrideTargetWithOptional ? primary : null);
        return acted;
    }

    private IReadOnlyList<int> GetWaveRunes(CombatTeamID team, bool ignoreRequirements)
    {
        if (InitInfo.Owner is not { } owner || GetCurrentTeamCombatants(team) is not [var first, ..] fighters)
            return [];
        var targets = new CombatTargetData(first);
        targets.SetTargets(fighters, CombatTargetSelector.PrimaryTargets);
        return owner.GetWaveRunes(new EventParticipant(GameSession, targets), team, ignoreRequirements);
    }

    private void AddRuneInstance(RuneInstance? rune)
    {
        if (rune?.Template.m_runeTrigger is { } trigger)
            m_registeredRunes.Add(trigger, rune);
    }

    private void RemoveRuneInstance(RuneInstance? rune)
    {
        if (rune is not null)
            m_registeredRunes.Remove(rune.Template.m_runeTrigger!, rune);
    }

    private void RemoveCombatantRunes(CombatantInstance fighter)
    {
        using var runes = PooledList<RuneInstance>.Rent();
        m_registeredRunes.CopyTo(runes.Items, fighter,
            static (rune, fighter) => rune is CombatantRuneInstance own && own.CombatantID == fighter.InventoryID);
        foreach (var rune in runes)
            rune.Invert(new EventParticipant(GameSession));
        foreach (var rune in runes)
            RemoveRuneInstance(rune);
    }
}
