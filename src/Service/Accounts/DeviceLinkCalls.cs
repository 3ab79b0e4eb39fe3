using System.Security.Cryptography;
using Newtonsoft.Json.Linq;
using SQLite;

namespace MORV.Service;

/// <summary>Lets a second device play an account: the first one requests a code, which the second one then sends.</summary>
[Rest(AUTH_SERVICE)]
internal sealed class DeviceLinkCalls(RestCall call)
{
    public const int CODE_LENGTH = 16;
    public const int MAX_WRONG_CODES = 5;

    /// <summary>Characters that aren't easily mistaken for each other.</summary>
    private const string LETTERS = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    /// <summary>How long a code is valid, and how long wrong codes are remembered.</summary>
    public static readonly TimeSpan Lifetime = TimeSpan.FromMinutes(10);

    private Accounts Accounts => call.Transaction.Accounts;

    /// <summary>Creates a code. The account's earlier code becomes invalid.</summary>
    public JObject PrepareAccountLink()
    {
        if (call.Required("codeLength") != $"{CODE_LENGTH}")
            throw new RestRefusal(RestStatus.ERROR, $"a code has {CODE_LENGTH} letters");
        var code = RandomNumberGenerator.GetString(LETTERS, CODE_LENGTH);
        call.Database.InsertOrReplace(new LinkCodeRow { Account = call.Account.Number, CodeHash = Secrets.Hash(code), Made = call.UtcNow });
        return new() { ["code"] = code, ["expireTime"] = (int)Lifetime.TotalSeconds };
    }

    /// <summary>Makes the device play the account of the code. The caller's own account stays as it is, and the device can return to it.</summary>
    public JObject CreateAccountLink()
    {
        var wrongCodes = Accounts.WrongLinkCodes.GetOrAdd(call.Account.Number, _ => []);
        wrongCodes.RemoveAll(time => !IsRecent(time));
        if (wrongCodes.Count >= MAX_WRONG_CODES)
            throw new RestRefusal(RestStatus.TOO_MANY_LINK_ATTEMPTS, "too many wrong codes");

        var hash = Secrets.Hash(string.Concat(call.Required("code").Where(char.IsAsciiLetterOrDigit)).ToUpperInvariant());
        var device = call.Account.SessionDevice ?? throw new RestRefusal(RestStatus.LOGIN_FAILED, "the device isn't known");

        // The device that has used the code can send it again, because the response may have been lost.
        if (call.Database.Find<LinkCodeRow>(row => row.CodeHash == hash) is not { } code || !IsRecent(code.Made)
            || (code.UsedBy ?? device) != device || Accounts.Find(code.Account) is not { Standing: AccountStanding.Active } account)
        {
            wrongCodes.Add(call.UtcNow);
            throw new RestRefusal(RestStatus.INVALID_LINK_CODE, "the code is wrong, used or too old");
        }
        if (account.Number == call.Account.Number)
            throw new RestRefusal(RestStatus.ALREADY_LINKED, "this device plays that account already");

        code.UsedBy = device;
        call.Database.Update(code);
        Accounts.Bind(device, account);
        (account, var sessionKey) = Accounts.BeginSession(account, device);
        var answer = LoginAnswer.Of(call, account);
        answer["sessionKey"] = sessionKey;
        return answer;
    }

    /// <summary>Whether a time is within the last <see cref="Lifetime"/>. Times in the future come from a wrong clock, and are ignored.</summary>
    private bool IsRecent(DateTime time) => time <= call.UtcNow && call.UtcNow - time < Lifetime;
}

/// <summary>The latest code of an account for a device link.</summary>
[Table("link_codes")]
internal sealed class LinkCodeRow
{
    [PrimaryKey]
    public int Account { get; set; }

    public string CodeHash { get; set; } = "";
    public DateTime Made { get; set; }

    /// <summary>The hash of the device that has used the code; null if none has.</summary>
    public string? UsedBy { get; set; }
}
