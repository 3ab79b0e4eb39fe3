namespace MORV.Shared;

/// <summary>A fighter's skill, with its dice.</summary>
public sealed class CombatantSkillInstance : SkillInstance
{
    public CombatantSkillInstance(
        SkillTemplate template, SkillSaveData saveData, CombatantInstance combatant, int skillIndex,
        IReadOnlyList<ItemSaveData>? inventory)
        : base(template, saveData)
    {
        Combatant = combatant;
        SkillIndex = skillIndex;
        SlotInfo = combatant.Skills?.GetSlotInfoForSkill(template.TID);
        if (SlotInfo is null)
            return;

        var session = combatant.GameSession;
        List<ItemInstance> dice = [.. Outfit.Dice(session, SlotInfo, saveData, combatant.ProgressState, inventory)
            .Select(die => ItemInstance.Create(die.Template, skillIndex, die.Slot, die.SaveData, combatant, session)!)];
        if (dice.Count > 0)
            Dice = new DieCollection(dice);
    }

    public CombatantInstance Combatant { get; }
    public int SkillIndex { get; }
    public SkillReqInfo? SlotInfo { get; }
    public DieCollection? Dice { get; }

    public override CombatInstance? Combat => Combatant.Combat;

    // PERF: created once, and added to the participant each time the skill is used.
    internal SkillProgressionEventData ProgressionData => field ??= new(SaveData?.Progress);
    internal ExecutingSkillEventData ExecutingData => field ??= new(this);

    /// <summary>Whether the fighter's level or rank is still too low for the skill.</summary>
    public bool IsLocked => SlotInfo?.IsLocked(Combatant.ProgressState) ?? false;

    /// <summary>Whether the player can choose the skill now. In console battles that includes locked skills.</summary>
    public bool CanBeChosen =>
        CanActivate && !(Combatant.IsDisabled && CanDisable) && (!IsLocked || Combat is { InitInfo.CSRCombat: true });
}
