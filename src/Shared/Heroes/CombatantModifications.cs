namespace MORV.Shared;

/// <summary>The changes to heroes in a response.</summary>
public sealed class CombatantModifications
{
    public List<CombatantModification> CombatantMods { get; set; } = [];
    public List<TalentModification> TalentModifications { get; set; } = [];

    /// <summary>0 for no change.</summary>
    public int NewStrongestTeamPower { get; set; }

    /// <summary>Shows heroes who have joined, and new talent points.</summary>
    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, DisplayInfoOptions? options = null)
    {
        foreach (var mod in CombatantMods)
        {
            if (mod is { ModType: ModificationType.Add, Combatant: { m_unlocked: true } hero }
                && hero.GetTemplate(session.Loader) is { } template)
                outList.Add(template.CreateDisplayInfo(1, BalanceDisplayType.Off));
        }
        foreach (var mod in TalentModifications)
            mod.GetDisplayInfos(session, outList);
    }
}

/// <summary>Contains the complete new record of a hero.</summary>
public sealed class CombatantModification : SourcedModification
{
    public CombatantModification() { }

    public CombatantModification(ModificationType modType, CombatantSaveData combatant)
    {
        ModType = modType;
        Combatant = combatant;
    }

    public ModificationType ModType { get; set; }
    public CombatantSaveData? Combatant { get; set; }
}

/// <summary>
/// Talent points that a hero has gained. This is only used by reward screens, because the hero's record already includes the points.
/// </summary>
public sealed class TalentModification
{
    public string CombatantInvID { get; set; } = "";
    public int TalentTierTID { get; set; }
    public int Delta { get; set; }
    public int Balance { get; set; }

    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList)
    {
        if (Delta != 0 && session.Loader.LoadAsset<TalentPointTierDescriptor>(TalentTierTID) is { } tier)
            outList.Add(tier.CreateDisplayInfo(Delta));
    }
}
