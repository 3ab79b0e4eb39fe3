namespace MORV.Shared;

/// <summary>All of the player's heroes, including locked ones and mercenaries.</summary>
public sealed class CombatantsSaveDataContainer : CGSSaveData
{
    private List<CombatantSaveData> m_combatants = [];
    private int m_strongestTeamPower;

    public override string PersistObjectName => "Combatants";

    public IReadOnlyList<CombatantSaveData> Combatants => m_combatants;

    public int StrongestTeamPower
    {
        get => m_strongestTeamPower;
        set => m_strongestTeamPower = value;
    }

    public override void EnsureValid()
    {
        m_combatants ??= [];
        m_combatants.RemoveAll(hero => hero is null);
        foreach (var hero in m_combatants)
        {
            hero.EnsureValid();
            hero.Progress.RaiseNegativesToZero();
            hero.m_skills.ForEach(skill => skill.Progress.RaiseNegativesToZero());
        }
    }

    public CombatantSaveData? GetCombatantSaveData(string? inventoryID) =>
        InventoryHelpers.IsBadInventoryID(inventoryID) ? null : m_combatants.Find(hero => hero.InventoryID == inventoryID);

    public CombatantSaveData? GetCombatantSaveDataByTID(int combatantTID) =>
        m_combatants.Find(hero => hero.CombatantTID == combatantTID);

    [PublicAPI]
    public void GetCombatants(int combatantTID, List<CombatantSaveData>? combatants)
    {
        if (combatantTID == 0 || combatants is null)
            return;
        combatants.Clear();
        combatants.AddRange(m_combatants.Where(hero => hero.CombatantTID == combatantTID));
    }

    /// <summary>Replaces the objects of changed heroes, so that screens can compare the old record with the new one.</summary>
    public bool UpdateCombatants(IReadOnlyList<CombatantModification?>? mods)
    {
        foreach (var mod in mods ?? [])
        {
            if (mod?.Combatant is not { } sent)
                continue;

            bool IsSent(CombatantSaveData hero) => hero.InventoryID == sent.InventoryID;
            if (mod.ModType == ModificationType.Remove)
                m_combatants.RemoveAll(IsSent);
            else if (m_combatants.FindIndex(IsSent) is >= 0 and var index)
                m_combatants[index] = sent;
            else
                m_combatants.Add(sent);
        }
        return mods is { Count: > 0 };
    }
}
