namespace MORV.Shared;

/// <summary>The customization slots of profile and token, all options, and the defaults for new players.</summary>
[CreateETLObjectType("playercustomizationsettings")]
public sealed class PlayerCustomizationSettings : TemplateObject
{
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_avatarSlotTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_avatarFrameSlotTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_playerTitleSlotTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_boardDieSlotTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_boardTokenBaseSlotTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_boardTokenModelSlotTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_boardTokenEffectSlotTID;
    [TemplateIDField(typeof(PlayerCustomizationOptionTemplate))] private readonly List<int> m_options = [];
    [ReorderableListField] public List<DefaultOption> m_defaultOptions = [];
    [ReorderableListField] public List<CombatantPoseInfo> m_combatantPoses = [];
    [ReorderableListField] public List<InspectorLabel> m_inspectorLabels = [];
    public int m_maxPlayerHandleNameLength;

    public enum CombatantPoseType { NotSet = -1, Default, MaxLevel }

    public IReadOnlyList<int> Options => m_options;

    public int GetDefaultCustomizationOptionForSlot(int slotTID) =>
        m_defaultOptions.Find(row => row.m_slotTID == slotTID)?.m_optionTID ?? 0;

    public CombatantPoseInfo? GetCombatantPoseByType(CombatantPoseType type) =>
        m_combatantPoses.Find(pose => pose.m_poseType == type);

    public int GetCombatantTokenPoseID(CombatantPoseType type) => GetCombatantPoseByType(type)?.m_poseID ?? -1;

    public CombatantPoseType GetPoseTypeByPoseID(int poseID) =>
        m_combatantPoses.Find(pose => pose.m_poseID == poseID)?.m_poseType ?? CombatantPoseType.Default;

    public LocalizationText? GetInspectorLabelForType(PlayerCustomizationOptionType optionType) =>
        m_inspectorLabels.Find(row => row.m_optionType?.GetType() == optionType.GetType())?.m_label;

    public int GetSlotForType(PlayerCustomizationOptionType? optionType) => optionType switch
    {
        PlayerCustomizationOptionTypeAvatar => m_avatarSlotTID,
        PlayerCustomizationOptionTypeAvatarFrame => m_avatarFrameSlotTID,
        PlayerCustomizationOptionTypePlayerTitle => m_playerTitleSlotTID,
        PlayerCustomizationOptionTypeBoardDie => m_boardDieSlotTID,
        PlayerCustomizationOptionTypeBoardTokenBase => m_boardTokenBaseSlotTID,
        PlayerCustomizationOptionTypeBoardTokenModel => m_boardTokenModelSlotTID,
        PlayerCustomizationOptionTypeBoardTokenEffect => m_boardTokenEffectSlotTID,
        _ => 0,
    };

    /// <summary>Whether an option can be put into a slot. For the avatar, this can also be one of the player's heroes.</summary>
    public PlayerDataResponseStatus CanApplyOption(GameSession session, int slotTID, int optionTID)
    {
        if (slotTID == m_avatarSlotTID && session.GetOwnedHero(optionTID) is not null)
            return PlayerDataResponseStatus.None;
        if (session.Loader.LoadAsset<PlayerCustomizationOptionTemplate>(optionTID) is not { } option)
            return PlayerDataResponseStatus.InvalidCustomizationOption;
        if (GetSlotForType(option.m_type) == 0)
            return PlayerDataResponseStatus.InvalidCustomizationOptionType;
        return GetSlotForType(option.m_type) == slotTID
            ? option.CanUse(session)
            : PlayerDataResponseStatus.CustomizationOptionNotValidForType;
    }

    /// <summary>Whether a hero can be used as the board token in a certain pose.</summary>
    public PlayerDataResponseStatus CanApplyTokenHero(GameSession session, int combatantTID, CombatantPoseType poseType)
    {
        if (session.GetOwnedHero(combatantTID) is not { } hero)
            return PlayerDataResponseStatus.CombatantLocked;
        if (GetCombatantPoseByType(poseType) is not { } pose)
            return PlayerDataResponseStatus.InvalidCombatantPoseType;
        return hero.Progress.m_level < pose.m_unlocklevel
            ? PlayerDataResponseStatus.LevelRequirementNotMet
            : PlayerDataResponseStatus.None;
    }

    public sealed class DefaultOption : AutoPropertyBase
    {
        [TemplateIDField(typeof(DescriptorTemplate), Required = true)] public int m_slotTID;

        /// <summary>An option or, for the avatar, a hero.</summary>
        [TemplateIDField(typeof(IHasAvatarIcon), Required = true)] public int m_optionTID;
    }

    public sealed class CombatantPoseInfo : AutoPropertyBase
    {
        public CombatantPoseType m_poseType;
        public int m_poseID;
        public int m_unlocklevel;
    }

    public sealed class InspectorLabel : AutoPropertyBase
    {
        public PlayerCustomizationOptionType? m_optionType;
        public LocalizationText? m_label;
    }
}
