namespace MORV.Client;

/// <summary>The manager behind the "Help" of an error box.</summary>
public interface ISupportDesk : ICoreManager
{
    /// <param name="onClosed">Called once, when the player is done with it.</param>
    void OpenSupportTicket(PlayerDataResponseStatus code, string endpoint, Action onClosed);
}

/// <summary>Lets the player ask for help.</summary>
public interface ICustomerSupportManager : ICoreManager
{
    /// <summary>The player is done with it. With whether it could be shown.</summary>
    event Action<bool>? OnClose;

    /// <returns>False: the form can't be opened.</returns>
    bool CreateSupportTicket();
}
