using Platform.Guilds;

namespace MORV.Service;

/// <summary>Returns the public profiles of players and guilds.</summary>
[Polls]
internal sealed class PublicDataPolls(Call call)
{
    /// <summary>Players who aren't found are listed as failed; guilds that aren't found are left out.</summary>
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
