using static MORV.Shared.PlayerCustomizationSettings;

namespace MORV.Client;

// Commands for the player's avatar and for their token on the board.
public sealed partial class CSRCommands
{
    /// <summary>The player's heroes and all options. The service refuses those that can't be used as a picture.</summary>
    private static IEnumerable<CSRParameterValue>? PlayerAvatarOptions() => !IsPlayerThere(NO_HEROES_YET) ? null
        : Session.Combatants.Select(hero => hero.CombatantTID).Concat(Session.PlayerCustomizationSettings.Options)
            .Select(Session.Loader.LoadAsset<TemplateObject>).OfType<IHasAvatarIcon>()
            .Select(avatar => new CSRParameterValue(avatar.GetAvatarKey(), ((TemplateObject)avatar).name, avatar.GetAvatarKey()));

    private static IEnumerable<CSRParameterValue> BoardTokenBaseOptions() =>
        PlayerCustomizationOptionsByType<PlayerCustomizationOptionTypeBoardTokenBase>();

    private static IEnumerable<CSRParameterValue> BoardTokenModelOptions() =>
        PlayerCustomizationOptionsByType<PlayerCustomizationOptionTypeBoardTokenModel>();

    private static IEnumerable<CSRParameterValue> PlayerCustomizationOptionsByType<T>() where T : PlayerCustomizationOptionType =>
        Session.PlayerCustomizationSettings.Options.Select(Session.Loader.LoadAsset<PlayerCustomizationOptionTemplate>)
            .Where(option => option?.m_type is T).Select(option => new CSRParameterValue(option!.TID, option.name, $"{option.TID}"));

    /// <summary>The templates of the player's heroes. The last entry stands for nobody.</summary>
    private static IEnumerable<CSRParameterValue>? InventoryCombatants() => !IsPlayerThere(NO_HEROES_YET) ? null :
    [
        .. from hero in Session.Combatants
           let template = hero.GetTemplate(Session.Loader)
           let name = template?.Appearance?.Name?.Text
           select new CSRParameterValue(
               hero.CombatantTID, template is null ? $"{hero.CombatantTID}" : name is null ? template.name : $"{template.name} ({name})"),
        new(null, "None"),
    ];

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL, m_description = "Sets the player's avatar")]
    private void SetPlayerAvatar([CSRParameterOption(typeof(CSRCommands), nameof(PlayerAvatarOptions))] string avatarKey)
    {
        Wear(Session.PlayerCustomizationSettings.m_avatarSlotTID, MORVUserManager.GetAvatarTIDForKey(avatarKey), () => SetPlayerAvatar(avatarKey));
        LocalPlayerHandle.SetPlayerHandle(null, avatarKey, null, null);
    }

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL, m_description = "Sets the base for the player's board token")]
    private void SetPlayerBoardTokenBase(
        [CSRParameterOption(typeof(CSRCommands), nameof(BoardTokenBaseOptions))] int boardTokenBaseTID) => Wear(
        Session.PlayerCustomizationSettings.m_boardTokenBaseSlotTID, boardTokenBaseTID, () => SetPlayerBoardTokenBase(boardTokenBaseTID));

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL, m_description = "Sets the model for the player's board token")]
    private void SetPlayerBoardTokenModel(
        [CSRParameterOption(typeof(CSRCommands), nameof(BoardTokenModelOptions))] int boardTokenModelTID) => Wear(
        Session.PlayerCustomizationSettings.m_boardTokenModelSlotTID, boardTokenModelTID, () => SetPlayerBoardTokenModel(boardTokenModelTID));

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL,
        m_description = "Sets the model for the player's board token based on combatant TID and pose type")]
    private void SetOverrideTokenModel(
        [CSRParameterOption(typeof(CSRCommands), nameof(InventoryCombatants))] int combatantTID,
        [CSRParameterEnum(typeof(CombatantPoseType))] CombatantPoseType poseType) => PlayerDataManager.Instance.ApplyCustomizationOption(
        [], combatantTID, poseType, null, new CSRNetworkErrorHandler(() => SetOverrideTokenModel(combatantTID, poseType)));

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL,
        m_description = "Awards all awardable player customization options listed in the PlayerCustomizationSettings")]
    private void AwardAllCustomizationOptions() => PlayerDataManager.Instance.CSRAwardSKU(
        ShowRewards, new CSRNetworkErrorHandler(AwardAllCustomizationOptions),
        [.. Session.ItemFactory.AllCreators.OfType<PlayerCustomizationOptionCreator>().Select(look => new SKUAmount(look.ProductID, 1))]);

    [CSRCommand(m_category = PLAYER, m_docsURL = DOC_URL,
        m_description = "Takes all player customization options away that the player was awarded")]
    private void ClearOwnedCustomizationOptions() =>
        PlayerDataManager.Instance.CSRClearOwnedCustomizationOptions(new CSRNetworkErrorHandler(ClearOwnedCustomizationOptions));

    private static void Wear(int slotTID, int optionTID, Action retry) => PlayerDataManager.Instance.ApplyCustomizationOption(
        new() { [slotTID] = optionTID }, 0, CombatantPoseType.NotSet, null, new CSRNetworkErrorHandler(retry));
}
