namespace MORV.Shared;

/// <summary>The player's heroes, summons and customization.</summary>
public sealed partial class GameSession
{
    private static readonly int sm_mercenarySettingsTID = tid.Of("settings/mercenaries");
    private static readonly int sm_customizationSettingsTID = tid.Of("settings/customization");

    public event Action? OnCombatantCacheUpdated;
    public event Action? OnCustomizationSettingsChanged;

    public MercenarySettings MercenarySettings => Settings<MercenarySettings>(sm_mercenarySettingsTID);
    public PlayerCustomizationSettings PlayerCustomizationSettings =>
        Settings<PlayerCustomizationSettings>(sm_customizationSettingsTID);

    public CombatantsSaveDataContainer CombatantSaveData => Container<CombatantsSaveDataContainer>();
    public SummoningSaveData SummoningSaveData => Container<SummoningSaveData>();
    public ForcedDieRollSaveData ForcedDieRollSaveData => Container<ForcedDieRollSaveData>();

    public IReadOnlyList<CombatantSaveData> Combatants => CombatantSaveData.Combatants;

    public int AvatarCustomizationOptionTID =>
        GetCurrentOrDefaultCustomizationOptionForSlot(PlayerCustomizationSettings.m_avatarSlotTID);
    public int AvatarFrameCustomizationOptionTID =>
        GetCurrentOrDefaultCustomizationOptionForSlot(PlayerCustomizationSettings.m_avatarFrameSlotTID);
    public int PlayerTitleCustomizationOptionTID =>
        GetCurrentOrDefaultCustomizationOptionForSlot(PlayerCustomizationSettings.m_playerTitleSlotTID);
    public int BoardDieCustomizationOptionTID =>
        GetCurrentOrDefaultCustomizationOptionForSlot(PlayerCustomizationSettings.m_boardDieSlotTID);

    public int BoardTokenBaseCustomizationOptionTID =>
        GetCurrentOrDefaultCustomizationOptionForSlot(PlayerCustomizationSettings.m_boardTokenBaseSlotTID);

    public int BoardTokenEffectCustomizationOptionTID =>
        GetCurrentOrDefaultCustomizationOptionForSlot(PlayerCustomizationSettings.m_boardTokenEffectSlotTID);

    /// <summary>The die that the player rolls on boards, or 0 if none is chosen.</summary>
    public int SelectedBoardDieInventoryItemTID =>
        (LoadOption(BoardDieCustomizationOptionTID)?.m_type as PlayerCustomizationOptionTypeBoardDie)?.m_boardDieTID ?? 0;

    public int SelectedAvatarFrameSpriteTID => LoadOption(AvatarFrameCustomizationOptionTID)?.Appearance?.SpriteTID ?? 0;
    public int BoardTokenBasePrefabTID => LoadOption(BoardTokenBaseCustomizationOptionTID)?.Appearance?.VisualTID ?? 0;

    /// <summary>The hero or model that the player has chosen for the token, or 0 if neither has been chosen.</summary>
    public int ChosenBoardTokenModelTID => UserSaveData.OverrideModelCombatantTID is not tid.NULL and var hero
        ? hero
        : UserSaveData.GetCurrentCustomizationOptionForSlot(PlayerCustomizationSettings.m_boardTokenModelSlotTID);

    /// <summary>The hero or model that is shown as the token. The default model replaces one that the player can't use.</summary>
    public int BoardTokenModelTID => UserSaveData.OverrideModelCombatantTID is not tid.NULL and var hero
        ? hero
        : GetCurrentOrDefaultCustomizationOptionForSlot(PlayerCustomizationSettings.m_boardTokenModelSlotTID);

    /// <summary>The pose of the hero who is used as the token, or otherwise of the model.</summary>
    public int BoardTokenPose
    {
        get
        {
            var settings = PlayerCustomizationSettings;
            if (UserSaveData.OverrideModelCombatantTID != 0)
                return settings.GetCombatantTokenPoseID(UserSaveData.OverrideModelPoseType);
            return LoadOption(BoardTokenModelTID)?.m_type is PlayerCustomizationOptionTypeBoardTokenModel { m_poseID: >= 1 and var pose }
                ? pose
                : settings.GetCombatantTokenPoseID(PlayerCustomizationSettings.CombatantPoseType.Default);
        }
    }

    public CombatantSaveData? GetCombatantSaveData(string? inventoryID) => CombatantSaveData.GetCombatantSaveData(inventoryID);

    public CombatantSaveData? GetCombatantSaveDataByTID(int combatantTID) =>
        CombatantSaveData.GetCombatantSaveDataByTID(combatantTID);

    /// <summary>Returns the player's hero of a template, but only if it is unlocked and not a mercenary.</summary>
    public CombatantSaveData? GetOwnedHero(int combatantTID) =>
        Combatants.FirstOrDefault(hero => hero is { m_unlocked: true, IsMercenary: false } && hero.CombatantTID == combatantTID);

    public int GetPityValue(int summoningTID) => SummoningSaveData.GetPityValue(summoningTID);

    /// <summary>Returns the player's choice for a slot, or the slot's default if there is none or the player can't use it.</summary>
    public int GetCurrentOrDefaultCustomizationOptionForSlot(int slotDescriptorTID)
    {
        var chosen = UserSaveData.GetCurrentCustomizationOptionForSlot(slotDescriptorTID);
        return LoadOption(chosen)?.IsUnlocked(this) == true || GetOwnedHero(chosen) is not null
            ? chosen
            : PlayerCustomizationSettings.GetDefaultCustomizationOptionForSlot(slotDescriptorTID);
    }

    public void UpdateCombatants(CombatantModifications? mods)
    {
        if (mods is { NewStrongestTeamPower: > 0 })
            CombatantSaveData.StrongestTeamPower = mods.NewStrongestTeamPower;
        if (!CombatantSaveData.UpdateCombatants(mods?.CombatantMods))
            return;

        foreach (var gone in PvPTeam.Where(id => GetCombatantSaveData(id) is null).ToList())
            TeamsSaveData.VacatePvPTeam(gone);
        CombatantCacheUpdated();
    }

    public void UpdateSummoning(SummoningSaveData? summoning)
    {
        if (summoning is not null)
            AddSaveData(summoning);
    }

    public void CombatantCacheUpdated() => Raise(OnCombatantCacheUpdated);

    public void CallOnCustomizationSettingsChanged() => Raise(OnCustomizationSettingsChanged);

    private PlayerCustomizationOptionTemplate? LoadOption(int optionTID) =>
        Loader.LoadAsset<PlayerCustomizationOptionTemplate>(optionTID);
}
