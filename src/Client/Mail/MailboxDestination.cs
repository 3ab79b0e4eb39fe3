namespace MORV.Client;

/// <summary>The player's letters.</summary>
[Opens(HomePhase.Destination.Mailbox)]
internal sealed class MailboxDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => InboxUI.OpenUI();
}
