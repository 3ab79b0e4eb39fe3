namespace MORV.Client;

/// <summary>Opens the player's mailbox.</summary>
[Opens(HomePhase.Destination.Mailbox)]
internal sealed class MailboxDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => InboxUI.OpenUI();
}
