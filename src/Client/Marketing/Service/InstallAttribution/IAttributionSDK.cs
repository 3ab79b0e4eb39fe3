namespace Platform.Marketing;

/// <summary>The part of the attribution partner's SDK that the game uses.</summary>
public interface IAttributionSDK
{
    bool IsDebug { set; }

    /// <summary>Whether the reported data must not identify the player.</summary>
    bool AnonymizeUser { set; }

    /// <summary>The id in the links with which players invite others.</summary>
    string OneLinkID { set; }

    string CustomerUserID { set; }

    /// <summary>The partner's id for this installation.</summary>
    string AttributionID { get; }

    /// <param name="receiver">Receives the partner's callbacks.</param>
    void Start(string developerKey, InstallAttributionCallbacks receiver);

    void SendEvent(string name, IReadOnlyDictionary<string, string> values);

    /// <param name="receiver">Receives the link.</param>
    void GenerateUserInviteLink(IReadOnlyDictionary<string, string> parameters, InstallAttributionCallbacks receiver);
}
