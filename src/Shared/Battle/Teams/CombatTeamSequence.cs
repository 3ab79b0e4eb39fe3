namespace MORV.Shared;

/// <summary>The enemy teams of a battle, one after the other.</summary>
public abstract class CombatTeamSequence
{
    public abstract int TeamCount { get; }

    public bool IsValid(GameSession session) => Enumerable.Range(0, TeamCount).Any(index => HasFighters(session, index));

    /// <summary>The team would bring somebody into the battle. Makes no team, and so draws nothing.</summary>
    public abstract bool HasFighters(GameSession session, int index);

    /// <param name="rng">The battle's, which then decides the enemies' dice. Without one, the team made last is given again.</param>
    public abstract CombatTeam? GetCombatTeam(
        GameSession session, CombatPhaseInitInfo? initInfo, int index, RNGContainer? rng, bool includeDead);

    /// <summary>The records of the team made last for that index.</summary>
    public abstract IReadOnlyList<CombatantSaveData?>? GetCombatantSaveDataForTeamIndex(int index);

    public virtual void SetInitialHealth(int position, float fraction, GameSession session) { }

    /// <summary>A new enemy with its skills, and with a die of its own in every open slot that names one.</summary>
    /// <param name="team">Gets the dice.</param>
    public static CombatantSaveData? CreateCombatantSaveData(
        GameSession session, int combatantTID, ProgressionSaveData? progress, RNGContainer rng, CombatTeam team)
    {
        if (session.Loader.LoadAsset<CombatantTemplate>(combatantTID) is not { } template)
            return null;

        // Which of its sets of skills it takes up is known in the battle only, so it brings the dice for all.
        var skills = template.m_skillsList.Prepend(template.m_baseSkills).SelectMany(set => set.ActivatableSkills)
            .GroupBy(skill => skill.SkillTID, (_, same) => same.MaxBy(skill => skill.SlotCount)!);
        var record = CombatTeam.NewRecord(combatantTID, progress);
        foreach (var skill in skills)
        {
            if (skill.CreateSaveData(session) is not { } saveData)
                continue;
            record.SetSkillData(record.Skills.Count, saveData);
            foreach (var slot in skill.SlotInfos)
            {
                var die = slot.IsLocked(record) ? null : CreateDie(session, slot.m_equipOnUnlockItemTID, record, rng);
                saveData.m_equippedItems.Add(die?.InventoryID ?? InventoryHelpers.BAD_INVENTORY_GUID_STR);
                if (die is not null)
                    team.AddItem(die);
            }
        }
        return record;
    }

    public static ItemSaveData? CreateDie(GameSession session, int itemTID, CombatantSaveData owner, RNGContainer rng)
    {
        if (session.Loader.LoadAsset<InventoryItemTemplate>(itemTID) is not { m_subType: CombatDieTypeComponent kind } template)
            return null;
        var progress = template.GetStartingProgression(session.Loader);
        return new ItemSaveData(itemTID, Guid.NewGuid().ToString(), progress,
            combatDieData: kind.GenerateCombatDieData(progress, template, session, rng), equippedToCombatant: owner.m_inventoryID);
    }
}

/// <summary>Teams that exist already, such as another player's defence.</summary>
public sealed class SimpleCombatTeamSequence(params IReadOnlyList<CombatTeam?> teams) : CombatTeamSequence
{
    /// <summary>A long defence, cut into teams. A last lonely slot makes none.</summary>
    public SimpleCombatTeamSequence(GameSession session, PvPDefenseTeam defence, int size) : this(Split(session, defence, size)) { }

    public override int TeamCount => teams.Count;

    public override bool HasFighters(GameSession session, int index) =>
        GetCombatantSaveDataForTeamIndex(index)?.Any(record => record is { m_remainingHealthPerc: not 0 }
            && session.Loader.LoadAsset<CombatantTemplate>(record.m_combatantTID) is not null) ?? false;

    public override CombatTeam? GetCombatTeam(
        GameSession session, CombatPhaseInitInfo? initInfo, int index, RNGContainer? rng, bool includeDead) =>
        teams.ElementAtOrDefault(index);

    public override IReadOnlyList<CombatantSaveData?>? GetCombatantSaveDataForTeamIndex(int index) =>
        teams.ElementAtOrDefault(index)?.Combatants;

    private static List<CombatTeam> Split(GameSession session, PvPDefenseTeam defence, int size)
    {
        var teams = defence.Split(size).FindAll(team => team.CombatantCount > 1);

        // What was stored is the power of all together.
        if (teams.Count > 1)
            teams.ForEach(team => ((PvPDefenseTeam)team).RecalculateTeamPower(session));
        return teams;
    }
}
