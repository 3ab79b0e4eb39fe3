namespace MORV.Client;

/// <summary>A real player, in the looks that they chose. A look that is gone or has expired gives way to its slot's default.</summary>
/// <param name="handle">Null: their account isn't known at this device.</param>
public sealed class ClientUserPlayerInfoProvider(GameSession session, string playerID, PlayerHandle? handle) : IPlayerInfoProvider
{
    public string PlayerID => playerID;

    private PlayerCustomizationSettings Looks => session.PlayerCustomizationSettings;

    public string? GetPlayerName() => handle?.UserName;

    public LocalizationText? GetPlayerTitle(MORVPublicPlayerData publicData) =>
        Worn(publicData.PlayerTitleTID, Looks.m_playerTitleSlotTID)
            is PlayerCustomizationOptionTemplate { m_type: PlayerCustomizationOptionTypePlayerTitle title } ? title.m_titleText : null;

    public int GetPlayerIconSpriteTID(MORVPublicPlayerData publicData) =>
        (Worn(publicData.AvatarTID, Looks.m_avatarSlotTID) as IHasAvatarIcon)?.GetAvatarSpriteTID() ?? 0;

    public int GetAvatarFrameSpriteTID(MORVPublicPlayerData publicData) =>
        (Worn(publicData.AvatarFrameTID, Looks.m_avatarFrameSlotTID) as IHasAppearance)?.Appearance?.SpriteTID ?? 0;

    public DateTime LastActivityTime() => handle?.LastActivityTime ?? session.UtcNow;

    private TemplateObject? Worn(int optionTID, int slotTID) =>
        session.Loader.LoadAsset<TemplateObject>(optionTID) is { } chosen
        && (chosen as PlayerCustomizationOptionTemplate)?.IsExpired(session) != true
            ? chosen
            : session.Loader.LoadAsset<TemplateObject>(Looks.GetDefaultCustomizationOptionForSlot(slotTID));
}
