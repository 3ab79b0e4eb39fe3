namespace MORV.Client;

/// <summary>The manager behind the "Help" button of an error box.</summary>
public interface ISupportDesk : ICoreManager
{
    /// <param name="onClosed">Called once, when the player has finished.</param>
    void OpenSupportTicket(PlayerDataResponseStatus code, string endpoint, Action onClosed);
}

/// <summary>Lets the player ask for help.</summary>
public interface ICustomerSupportManager : ICoreManager
{
    /// <summary>Raised when the player has finished, with whether the form could be shown.</summary>
    [PublicAPI] event Action<bool>? OnClose;

    /// <returns>False if the form can't be opened.</returns>
    [PublicAPI]
    bool CreateSupportTicket();
}
