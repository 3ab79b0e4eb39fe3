namespace MORV.Shared;

/// <summary>A skill in a battle: its template, its save data and its cooldown.</summary>
public abstract class SkillInstance
{
    private int m_cooldownRemaining;

    protected SkillInstance(SkillTemplate template, SkillSaveData? saveData)
    {
        Template = template;
        SaveData = saveData;
        InitCooldown();
    }

    public event Action? OnCooldownRemainingChanged;

    /// <summary>Null if the skill's owner is only shown on a screen and isn't in a battle.</summary>
    public abstract CombatInstance? Combat { get; }

    public SkillTemplate Template { get; }
    public SkillSaveData? SaveData { get; }
    public SkillActionList Actions => Template.Actions;
    public bool AllowCounterAttacks => Template.AllowCounterAttacks;
    public bool CanActivate => m_cooldownRemaining < 1;

    /// <summary>Only skills with a cooldown can be disabled. The attack skill has none, so it is always available.</summary>
    public bool CanDisable => GetMaxCooldown() != 0;

    public int CooldownRemaining
    {
        get => m_cooldownRemaining;
        set
        {
            if (value == m_cooldownRemaining)
                return;
            m_cooldownRemaining = value;
            OnCooldownRemainingChanged?.Invoke();
        }
    }

    public int GetMaxCooldown(ProgressionSaveData? progress = null) => Template.GetCooldownTurns(progress ?? SaveData?.Progress);

    public void InitCooldown() =>
        CooldownRemaining = Template.StartingCooldown == SkillTemplate.StartingCooldownTime.NotCooledDown ? GetMaxCooldown() : 0;

    public void DecrementCooldown() => CooldownRemaining = Math.Max(0, m_cooldownRemaining - 1);

    public void ResetCooldown() => CooldownRemaining = GetMaxCooldown();

    public void ClearCooldown() => CooldownRemaining = 0;

    public void BuildTargetData(CombatTargetData targets, bool withSecondary, GameSession session)
    {
        if (Combat is { } battle)
            Template.BuildTargetData(battle, targets, withSecondary, session);
    }

    [PublicAPI]
    public void GetPrimaryTargets(CombatTargetData targets, GameSession session) =>
        BuildTargetData(targets, withSecondary: false, session);

    [PublicAPI]
    public void GetSecondaryTargets(CombatTargetData targets, GameSession session)
    {
        if (Combat is { } battle)
            Template.GetSecondaryTargets(battle, targets, session);
    }

    public void BuildTargetableList(CombatInstance battle, CombatTargetData? targets, List<CombatantInstance> targetable)
    {
        targetable.Clear();
        if (targets == null)
            return;
        targetable.AddRange(battle.AllCombatants);
        Template.BuildTargetableList(battle, targets, targetable);
    }

    public bool AllowSelection(CombatTargetData targets) => Template.SkillSelectionRule?.CanSelect(this, targets) ?? false;

    /// <summary>Returns the AI's priority for using the skill on these targets.</summary>
    public float GetSelectionPriority(GameSession session, CombatTargetData targets)
    {
        if (Combat is { Verbose: true } battle)
        {
            battle.LogCombatStatus($"Checking {Template.TID} priority:");
            battle.LogCombatStatus($"   Default => {Template.DefaultPriority}");
        }
        return Template.DefaultPriority + Actions.GetSkillSelectionPriorityModifiers(session, targets, Combat);
    }

    /// <summary>Plays the skill at once, outside the turn order.</summary>
    [PublicAPI]
    public void ExecuteToEnd(CombatantInstance caster)
    {
        if (Combat is not { } battle)
            return;

        var targets = new CombatTargetData(caster);
        BuildTargetData(targets, withSecondary: true, battle.GameSession);
        var player = CombatHelpers.CreatePlayer(this, new EventParticipant(
            battle.GameSession, targets, new SkillDamageRecord(), new SkillProgressionEventData(SaveData?.Progress)));
        player.ExecuteToEnd();
        player.Cleanup();
    }

    public Dictionary<string, object> GetArgDict(GameSession session, Dictionary<string, object>? args = null,
        string prepend = "") => Template.GetArgDict(session, SaveData?.Progress, args, prepend);

    [PublicAPI]
    public Dictionary<string, object> GetExecuteArgDict(SkillActionInstanceInfo? context,
        Dictionary<string, object>? args = null, string prepend = "") => Actions.GenerateExecuteArgDict(context, args, prepend);

    public void EmitFloatText(CombatantInstance combatant) =>
        combatant.FloatName(combatant.GameSession.CombatSettings.m_skillText, Template.Appearance);
}
