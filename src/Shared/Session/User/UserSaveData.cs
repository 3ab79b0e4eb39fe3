namespace MORV.Shared;

/// <summary>The player's level and VIP level, and the customization of profile and token.</summary>
public sealed class UserSaveData : CGSSaveData
{
    private PlayerProgressionSaveData m_playerProgression = new();
    private PlayerProgressionSaveData m_displayedPlayerProgression = new();
    private VipProgressionSaveData m_vipProgression = new();
    private VipProgressionSaveData m_displayedVipProgression = new();
    private Dictionary<CommunityLinkType, bool> m_communityLinkCollectionStatuses = [];
    private Dictionary<int, int> m_currentCustomizationOptions = [];
    private List<int> m_acquiredCustomizationOptions = [];
    private List<int> m_unseenCustomizationOptions = [];
    private int m_overrideModelCombatantTID = MORVConsts.FIRST_HERO_TID;
    private PlayerCustomizationSettings.CombatantPoseType m_overrideModelPoseType =
        PlayerCustomizationSettings.CombatantPoseType.Default;

    public override string PersistObjectName => "User";
    public PlayerProgressionSaveData PlayerProgression => m_playerProgression;
    public VipProgressionSaveData VipProgression => m_vipProgression;

    /// <summary>The progress that the player was last shown. If it is lower than the actual level, a level-up screen is due.</summary>
    public PlayerProgressionSaveData DisplayedPlayerProgression => m_displayedPlayerProgression;

    public VipProgressionSaveData DisplayedVipProgression => m_displayedVipProgression;
    public IReadOnlyList<int> AcquiredCustomizationOptions => m_acquiredCustomizationOptions;

    /// <summary>The hero who is shown as the token instead of a model; 0 for none.</summary>
    public int OverrideModelCombatantTID => m_overrideModelCombatantTID;

    public PlayerCustomizationSettings.CombatantPoseType OverrideModelPoseType => m_overrideModelPoseType;

    /// <summary>Returns the progress that belongs to a cost table, or null if it is neither the player's nor the VIP table.</summary>
    public IProgressionSaveData? GetSaveDataForProgression(GameSession session, int progressionCostTID) =>
        Choose(session.GameSettings, progressionCostTID, m_playerProgression, m_vipProgression);

    public IProgressionSaveData? GetDisplayedSaveDataForProgression(GameSession session, int progressionCostTID) =>
        Choose(session.GameSettings, progressionCostTID, m_displayedPlayerProgression, m_displayedVipProgression);

    public bool GetCommunityLinkCollectedStatus(CommunityLinkType link) => m_communityLinkCollectionStatuses.GetValueOrDefault(link);

    public void SetCommunityLinkCollectedStatus(CommunityLinkType link, bool value) =>
        m_communityLinkCollectionStatuses[link] = value;

    public int GetCurrentCustomizationOptionForSlot(int optionSlotTID) =>
        m_currentCustomizationOptions.GetValueOrDefault(optionSlotTID);

    public void SetCustomizationOption(int optionSlotTID, int optionTID) => m_currentCustomizationOptions[optionSlotTID] = optionTID;

    public bool HasCustomizationOptionBeenAcquired(int optionTID) => m_acquiredCustomizationOptions.Contains(optionTID);

    public void AcquireCustomizationOption(int optionTID)
    {
        if (!HasCustomizationOptionBeenAcquired(optionTID))
            m_acquiredCustomizationOptions.Add(optionTID);
    }

    /// <summary>Uses a hero as the token, which removes any chosen model.</summary>
    public void SetOverrideTokenModel(int combatantTID, PlayerCustomizationSettings.CombatantPoseType poseType)
    {
        m_currentCustomizationOptions.Remove(Session.PlayerCustomizationSettings.m_boardTokenModelSlotTID);
        m_overrideModelCombatantTID = combatantTID;
        m_overrideModelPoseType = poseType;
    }

    public void CSRClearOwnedCustomizationOptions() => m_acquiredCustomizationOptions.Clear();

    /// <summary>Used by screens that animate changes from the old values. The hero who is shown as the token isn't copied.</summary>
    public UserSaveData DeepCopy() => new()
    {
        m_playerProgression = m_playerProgression.DeepCopy(),
        m_displayedPlayerProgression = m_displayedPlayerProgression.DeepCopy(),
        m_vipProgression = m_vipProgression.DeepCopy(),
        m_displayedVipProgression = m_displayedVipProgression.DeepCopy(),
        m_communityLinkCollectionStatuses = new(m_communityLinkCollectionStatuses),
        m_currentCustomizationOptions = new(m_currentCustomizationOptions),
        m_acquiredCustomizationOptions = [.. m_acquiredCustomizationOptions],
        m_unseenCustomizationOptions = [.. m_unseenCustomizationOptions],
    };

    public bool ShouldSerializem_acquiredCustomizationOptions() => m_acquiredCustomizationOptions.Count > 0;

    public bool ShouldSerializem_unseenCustomizationOptions() => m_unseenCustomizationOptions.Count > 0;

    private static IProgressionSaveData? Choose(GameSettings settings, int costTID, IProgressionSaveData player,
        IProgressionSaveData vip) =>
        costTID == 0 ? null
        : costTID == settings.PlayerProgressionCostTID ? player
        : costTID == settings.VipProgressionCostTID ? vip
        : null;
}
