namespace Platform.Marketing;

/// <summary>The partner's own program, as far as the game uses it.</summary>
public interface IAttributionSDK
{
    bool IsDebug { set; }

    /// <summary>Nothing that it tells may lead back to the player.</summary>
    bool AnonymizeUser { set; }

    /// <summary>Stands in the links by which players invite others.</summary>
    string OneLinkID { set; }

    string CustomerUserID { set; }

    /// <summary>Names this installation to the partner.</summary>
    string AttributionID { get; }

    /// <param name="receiver">Gets what the partner has to tell.</param>
    void Start(string developerKey, InstallAttributionCallbacks receiver);

    void SendEvent(string name, IReadOnlyDictionary<string, string> values);

    /// <param name="receiver">Gets the link.</param>
    void GenerateUserInviteLink(IReadOnlyDictionary<string, string> parameters, InstallAttributionCallbacks receiver);
}
