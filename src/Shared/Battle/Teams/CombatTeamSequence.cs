namespace MORV.Shared;

/// <summary>The enemy teams of a battle, one after the other.</summary>
public abstract class CombatTeamSequence
{
    public abstract int TeamCount { get; }

    [PublicAPI]
    public bool IsValid(GameSession session) => Enumerable.Range(0, TeamCount).Any(index => HasFighters(session, index));

    /// <summary>Whether a team has any fighters. This doesn't create the team, and so uses no random numbers.</summary>
    public abstract bool HasFighters(GameSession session, int index);

    /// <param name="rng">
    /// The battle's generator, which decides the enemies' dice. If null, the team that was last created is returned again; if there is none,
    /// it is created with a fixed seed.
    /// </param>
    public abstract CombatTeam? GetCombatTeam(
        GameSession session, CombatPhaseInitInfo? initInfo, int index, RNGContainer? rng, bool includeDead);

    /// <summary>Returns the records of the team that was last created for that index.</summary>
    public abstract IReadOnlyList<CombatantSaveData?>? GetCombatantSaveDataForTeamIndex(int index);

    /// <summary>Returns which wave of the encounter card this team is, because a battle may be about one of the later waves alone.</summary>
    public virtual int GetCardWaveIndex(int index) => index;

    public virtual void SetInitialHealth(int position, float fraction, GameSession session) { }

    /// <summary>Creates an enemy with its skills, and a new die for each unlocked slot that specifies one.</summary>
    /// <param name="team">The team to which the dice are added.</param>
    public static CombatantSaveData? CreateCombatantSaveData(
        GameSession session, int combatantTID, ProgressionSaveData? progress, RNGContainer rng, CombatTeam team)
    {
        if (session.Loader.LoadAsset<CombatantTemplate>(combatantTID) is not { } template)
            return null;

        // Create the dice for all sets of skills, because only the battle decides which set the enemy uses.
        var skills = template.m_skillsList.Prepend(template.m_baseSkills).OfType<SkillsComponent>().SelectMany(set => set.ActivatableSkills)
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
            combatDieData: kind.GenerateCombatDieData(progress, template, session, rng), equippedToCombatant: owner.InventoryID);
    }
}

/// <summary>Teams that exist already, such as another player's defence.</summary>
public sealed class SimpleCombatTeamSequence(params IReadOnlyList<CombatTeam?> teams) : CombatTeamSequence
{
    /// <summary>Splits a large defence into teams. A single slot left at the end is dropped.</summary>
    public SimpleCombatTeamSequence(GameSession session, PvPDefenseTeam defence, int size) : this(Split(session, defence, size)) { }

    public override int TeamCount => teams.Count;

    public override bool HasFighters(GameSession session, int index) =>
        GetCombatantSaveDataForTeamIndex(index)?.Any(record => record is { m_remainingHealthPerc: not 0 }
            && session.Loader.LoadAsset<CombatantTemplate>(record.CombatantTID) is not null) ?? false;

    public override CombatTeam? GetCombatTeam(
        GameSession session, CombatPhaseInitInfo? initInfo, int index, RNGContainer? rng, bool includeDead) =>
        teams.ElementAtOrDefault(index);

    public override IReadOnlyList<CombatantSaveData?>? GetCombatantSaveDataForTeamIndex(int index) =>
        teams.ElementAtOrDefault(index)?.Combatants;

    private static List<CombatTeam> Split(GameSession session, PvPDefenseTeam defence, int size)
    {
        var teams = defence.Split(size).FindAll(team => team.CombatantCount > 1);

        // The stored value is the power of all teams together.
        if (teams.Count > 1)
            teams.ForEach(team => ((PvPDefenseTeam)team).RecalculateTeamPower(session));
        return teams;
    }
}
