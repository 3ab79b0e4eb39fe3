using System.Runtime.CompilerServices;

namespace MORV.Client;

/// <summary>The client's part of a profile: name, title and pictures, which come from a provider. Without a provider there are none.</summary>
public static class MORVPublicPlayerData_Extension
{
    private static readonly ConditionalWeakTable<MORVPublicPlayerData, IPlayerInfoProvider> sm_providers = [];

    extension(MORVPublicPlayerData profile)
    {
        /// <summary>Null until it has been chosen, and for an id that belongs neither to a player nor to a generated team.</summary>
        public IPlayerInfoProvider? PlayerInfoProvider => sm_providers.TryGetValue(profile, out var provider) ? provider : null;

        /// <summary>Chooses the provider by the form of the id. If there is one already, it reloads its user.</summary>
        public MORVPublicPlayerData InitFromPlayerInfoFromHandleID()
        {
            var id = profile.PlayerHandleID;
            if (PvPGeneratedTeamPlayerInfoProvider.Of(Session, id) is { } generated)
            {
                sm_providers.AddOrUpdate(profile, generated);
                profile.m_pvpLeagueID = Session.PvPSaveData.LeagueTID;
            }
            else if (profile.PlayerInfoProvider is ClientUserPlayerInfoProvider known)
            {
                known.LoadUser();
            }
            else if (Guid.TryParse(id, out _))
            {
                sm_providers.AddOrUpdate(profile, new ClientUserPlayerInfoProvider(id));
            }
            return profile;
        }

        /// <summary>Takes over the provider of an earlier record, with everything that it has loaded.</summary>
        public void TransferPlayerInfoProvider(MORVPublicPlayerData? sourceData)
        {
            if (sourceData?.PlayerInfoProvider is { } provider)
                sm_providers.AddOrUpdate(profile, provider);
        }

        public LocalizationText? GetPlayerTitle() => profile.PlayerInfoProvider?.GetPlayerTitle(profile);

        public string? GetPlayerName() => profile.PlayerInfoProvider?.GetPlayerName();

        public DateTime GetLastActivityTime() => profile.PlayerInfoProvider?.LastActivityTime() ?? DateTime.UnixEpoch;

        public int GetAvatarFrameSpriteTID() => profile.PlayerInfoProvider?.GetAvatarFrameSpriteTID(profile) ?? tid.NULL;

        public void LoadPlayerIcon(Action<Sprite?>? callback)
        {
            if (profile.PlayerInfoProvider is { } provider)
                provider.LoadPlayerIcon(profile, callback);
            else
                callback?.Invoke(null);
        }

        /// <param name="callback">Not called if there is no such banner.</param>
        public void LoadGuildIcon(Action<Sprite>? callback) =>
            GuildBanners.BannerImageSpriteFromURL(profile.GuildBannerURL, sprite => callback?.Invoke(sprite));
    }
}
