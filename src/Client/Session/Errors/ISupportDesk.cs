namespace MORV.Client;

/// <summary>The manager behind the "Help" of an error box.</summary>
public interface ISupportDesk : ICoreManager
{
    /// <param name="onClosed">Called once, when the player is done with it.</param>
    void OpenSupportTicket(PlayerDataResponseStatus code, string endpoint, Action onClosed);
}

/// <summary>The letters between the player and those who help.</summary>
public interface ICustomerSupport : ICoreManager
{
    /// <returns>False: the form can't be opened.</returns>
    bool CreateSupportTicket();

    /// <summary>Those that were written, with their answers.</summary>
    void ViewSupportTickets();
}
