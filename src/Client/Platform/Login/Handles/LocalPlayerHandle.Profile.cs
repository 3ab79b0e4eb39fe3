using System.Text.RegularExpressions;
using static MORV.Shared.PlayerHandleResult;

namespace Platform.Login;

// Loads and changes the player's own name and avatar.
public sealed partial class LocalPlayerHandle
{
    [GeneratedRegex("""([\s\[\]_"'`])\1""")]
    private static partial Regex DoubleCharacters { get; }

    public static void DownloadPlayerHandle(RequestCallback? onComplete) =>
        Runnable.Run(RetrievePlayerHandle(onComplete), "RetrievePlayerHandleDownload");

    /// <param name="name">If null, the name isn't changed.</param>
    /// <param name="avatarKey">A key from the catalogue, or the name of the provider whose picture to use. If null, the avatar isn't changed.</param>
    /// <param name="onFiltered">Called before <paramref name="onComplete"/> if the service gives a reason for rejecting the name.</param>
    public static void SetPlayerHandle(string? name, string? avatarKey, RequestCallback? onComplete, Action<FilterDetail>? onFiltered) =>
        Runnable.Run(UpdatePlayerHandle(name, avatarKey, onComplete, onFiltered), nameof(UpdatePlayerHandle));

    public static IEnumerator RetrievePlayerHandle(RequestCallback? onComplete)
    {
        const string call = "getMyAvatarInfo";
        using var request = Post(PLAYER_HANDLE_SERVICE_URL + call, ("locale", Locale.Instance.IsoCode));
        yield return request;
        var status = ParseResponse(request, call, out var answer);
        if (status == Success && Social.LocalUser is { } user)
        {
            var accountIDs = AuthenProviderFactory.AllProviders
                .Where(provider => AccountUtility.IsValidAccountID(Current?.GetAccountID(provider)))
                .ToDictionary(provider => provider, provider => Current!.GetAccountID(provider)!);
            user.UpdatePlayerHandle(CreateFromJSON(answer!, accountIDs));
            user.ClearImage();
        }
        NotifyRequestComplete(onComplete, status);
    }

    /// <inheritdoc cref="SetPlayerHandle"/>
    public static IEnumerator UpdatePlayerHandle(string? name, string? avatarKey, RequestCallback? onComplete, Action<FilterDetail>? onFiltered)
    {
        const string call = "setAvatarInfoV2";
        name = name?.Trim();
        if (name is not null && (name.Length == 0 || DoubleCharacters.IsMatch(name)))
        {
            NotifyRequestComplete(onComplete, PlayerHandleInvalid);
            yield break;
        }

        var isProvider = TryParseProvider(avatarKey, out var provider);
        using var request = Post(
            PLAYER_HANDLE_SERVICE_URL + call, ("playerHandle", name), (isProvider ? "authenticatorAvatarToEnable" : "avatarImageKey", avatarKey));
        yield return request;
        var status = ParseResponse(request, call, out var answer, PlayerHandleTaken, AccountAvatarBanned, PlayerHandleInvalid);
        if (status == Success)
        {
            LoginAnalytics.LogEvent("SETAVATARINFO", name ?? "", avatarKey ?? "");
            yield return Runnable.Run(RetrievePlayerHandle(retrieved => status = retrieved), "RetrievePlayerHandleUpdate");
        }
        else if (answer is not null)
        {
            if (answer.Text("reason") is { Length: > 0 } reason)
                onFiltered?.Invoke(new(FilterDetail.ParseRanges(answer.Text("badIndexes")), name, reason));
            if (status == AccountAvatarBanned && isProvider)
                Current?.BanAvatar(provider);
        }
        NotifyRequestComplete(onComplete, status);
    }

    /// <summary>Why the service has rejected a name.</summary>
    /// <param name="BadIndexes">The ranges of characters that were rejected. Null if the service names none.</param>
    public readonly record struct FilterDetail(List<(long First, long Last)>? BadIndexes, string? FailedText, string ServiceErrorReason)
    {
        /// <summary>Parses ranges such as "[0-2,5]".</summary>
        public static List<(long First, long Last)>? ParseRanges(string? text) => text is not { Length: >= 3 } ? null :
        [
            .. from piece in text[1..^1].Split([',', ' '], StringSplitOptions.RemoveEmptyEntries)
               let ends = Array.ConvertAll(piece.Split('-'), end => long.TryParse(end, out var index) ? index : 0)
               select (ends[0], ends[^1]),
        ];
    }
}
