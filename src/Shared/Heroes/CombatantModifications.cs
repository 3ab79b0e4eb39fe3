namespace MORV.Shared;

/// <summary>What an answer of the service changed about the heroes.</summary>
public sealed class CombatantModifications
{
    public List<CombatantModification> CombatantMods { get; set; } = [];
    public List<TalentModification> TalentModifications { get; set; } = [];

    /// <summary>0 for unchanged.</summary>
    public int NewStrongestTeamPower { get; set; }

    /// <summary>The heroes who joined, and the talent points.</summary>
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

/// <summary>A hero's whole new record.</summary>
public sealed class CombatantModification : SourcedModification
{
    public CombatantModification() { }

    public CombatantModification(ModificationType modType, CombatantSaveData combatant) =>
        (ModType, Combatant) = (modType, combatant);

    public ModificationType ModType { get; set; }
    public CombatantSaveData? Combatant { get; set; }
}

/// <summary>Talent points that a hero gained. It is only for reward screens: the points come with the hero's record.</summary>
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
