using Platform.Login;

namespace MORV.Service;

/// <summary>What the fields of a login form prove: a device, and perhaps an account with a provider.</summary>
internal sealed class LoginCredentials
{
    /// <summary>A device has no other proof than its id, so short ids are refused.</summary>
    private const int SHORTEST_DEVICE_ID = 16;

    private readonly Transaction m_transaction;
    private readonly string? m_contactID;

    /// <exception cref="RestRefusal">The fields prove nothing.</exception>
    public LoginCredentials(Transaction transaction, Func<string, string?> field)
    {
        if ((field("deviceId"), field("authenticator")) is not ({ Length: > 0 } deviceID, { Length: > 0 } authenticator))
            throw new RestRefusal(RestStatus.MISSING_REQUIRED, "deviceId or authenticator is missing");
        if (deviceID.Length < SHORTEST_DEVICE_ID)
            throw new RestRefusal(RestStatus.LOGIN_FAILED, "the device can't be checked");

        m_transaction = transaction;
        m_contactID = field("cid");
        DeviceHash = Secrets.Hash(deviceID);
        if (authenticator != AuthenProvider.AP_ANON.GetDescription())
            Identity = ProviderIdentity.Check(transaction, authenticator, field("authenticatorCredentials"));
    }

    public string DeviceHash { get; }

    /// <summary>Null for an anonymous login.</summary>
    public ProviderIdentity? Identity { get; }

    private IReadOnlyList<Account> OfDevice => m_transaction.Accounts.OfDevice(DeviceHash);

    /// <returns>Null if this device has never played an account with that id.</returns>
    public Account? FindPlayed(string? contactID) => OfDevice.FirstOrDefault(account => account.ContactID == contactID);

    /// <summary>
    /// Returns the account that is linked to the provider's account, or else the one that the device plays. A contact id alone proves
    /// nothing.
    /// </summary>
    /// <returns>Null if there is no account yet.</returns>
    public Account? FindAccount()
    {
        if (Identity?.FindLink(m_transaction.Database) is { } link)
            return m_transaction.Accounts.Find(link.Account);
        if (Identity is null || string.IsNullOrEmpty(m_contactID))
            return OfDevice.FirstOrDefault();
        return FindPlayed(m_contactID) ?? throw (m_contactID.All(char.IsAsciiDigit)
            ? new RestRefusal(RestStatus.DISABLED_PROFILE, "nothing leads to that profile any more")
            : new RestRefusal(RestStatus.INVALID_CID, "that is no contact id"));
    }
}
