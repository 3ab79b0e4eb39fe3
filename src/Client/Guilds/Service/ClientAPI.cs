using static Platform.Networking.ServiceClient;

namespace Platform.Guilds;

/// <summary>Reads the answers to guild calls, and sets the guilds' clock to the time in them.</summary>
public static class ClientAPI
{
    /// <returns>Null if there was no answer, or it can't be read.</returns>
    public static T? ValidateResponse<T>(ServiceResponse? response) where T : GuildBaseResponse =>
        ValidateResponseByType(response, typeof(T)) as T;

    /// <inheritdoc cref="ValidateResponse{T}"/>
    public static GuildBaseResponse? ValidateResponseByType(ServiceResponse? response, Type type)
    {
        if (response.Validate(type) is not GuildBaseResponse answer)
            return null;
        GuildManager.Instance.UpdateServerTime(answer.ServerTime);
        return answer;
    }
}
