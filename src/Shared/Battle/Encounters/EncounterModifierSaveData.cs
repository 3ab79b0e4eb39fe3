namespace MORV.Shared;

/// <summary>An augment with which one side will start the next battle.</summary>
public sealed class EncounterModifierSaveData
{
    [TemplateIDField(typeof(AugmentTemplate))] public int AugmentTID { get; set; }
    public int TurnCount { get; set; }
    public CombatTeamID TeamID { get; set; }

    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> displayInfos)
    {
        if (session.Loader.LoadAsset<AugmentTemplate>(AugmentTID) is { } augment)
            displayInfos.Add(augment.CreateDisplayInfo(TurnCount, BalanceDisplayType.Off));
    }
}
