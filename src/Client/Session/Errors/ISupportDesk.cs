namespace MORV.Client;

/// <summary>The manager behind the "Help" of an error box.</summary>
public interface ISupportDesk : ICoreManager
{
    /// <param name="onClosed">Called once, when the player is done with it.</param>
    void OpenSupportTicket(PlayerDataResponseStatus code, string endpoint, Action onClosed);
}
