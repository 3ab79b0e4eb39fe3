namespace MORV.Shared;

/// <summary>Adds a customization option that the player has acquired.</summary>
public sealed class UserSaveModification_CustomizationOptionAcquired : UserSaveModification
{
    public int OptionTID { get; set; }

    public override void ApplyModification(UserSaveData userSave) => userSave.AcquireCustomizationOption(OptionTID);

    public override void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList)
    {
        var sku = session.Loader.LoadAsset<MORVItemDefinitionTemplate>(OptionTID)?.ProductID;
        session.ItemFactory.GetCreator(sku)?.BuildDisplayInfo(session, 1, outList);
    }
}

/// <summary>Changes the option in a slot of the profile or the token.</summary>
public sealed class UserSaveModification_CustomizationOptionSet(int slotTID, int optionTID) : UserSaveModification
{
    public int SlotTID { get; set; } = slotTID;
    public int OptionTID { get; set; } = optionTID;

    public override void ApplyModification(UserSaveData userSave)
    {
        if (SlotTID != 0)
            userSave.SetCustomizationOption(SlotTID, OptionTID);
    }
}

/// <summary>Uses a hero as the token, or none. This clears the model slot, so it must be applied before a new model is set.</summary>
public sealed class UserSaveModification_OverrideTokenModelSet(int combatantTID,
    PlayerCustomizationSettings.CombatantPoseType poseType)
    : UserSaveModification
{
    public int CombatantTID { get; set; } = combatantTID;
    public PlayerCustomizationSettings.CombatantPoseType PoseType { get; set; } = poseType;

    public override void ApplyModification(UserSaveData userSave) => userSave.SetOverrideTokenModel(CombatantTID, PoseType);
}
