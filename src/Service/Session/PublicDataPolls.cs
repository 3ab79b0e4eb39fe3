using Platform.Guilds;

namespace MORV.Service;

/// <summary>Tells the profiles of players and guilds.</summary>
[Polls]
internal sealed class PublicDataPolls(Call call)
{
    /// <summary>A player who isn't found is named among those that couldn't be loaded; such a guild is left out.</summary>
    public PlayerPublicDataResponseMessage GetPublicDataForPlayers(PlayerPublicDataRequestMessage asked)
    {
        var answer = new PlayerPublicDataResponseMessage
        {
            GuildInfos = [.. Named(asked.RequestGuildIDs).Select(id => PublicProfiles.FindGuild(call.Transaction, id)).OfType<GuildInfo>()],
        };
        foreach (var id in Named(asked.RequestPlayerHandleIDs))
        {
            if (PublicProfiles.FindPublicData(call.Transaction, id) is { } profile)
                answer.PublicPlayerDatas.Add(profile);
            else
                answer.LoadErrorPublicPlayerData.Add(new(id));
        }
        return answer;
    }

    private static IEnumerable<string> Named(List<string>? ids) => (ids ?? []).Where(id => !string.IsNullOrEmpty(id)).Distinct();
}
