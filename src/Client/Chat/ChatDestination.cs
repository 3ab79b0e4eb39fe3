namespace MORV.Client;

/// <summary>The chat of the player's guild.</summary>
[Opens(HomePhase.Destination.Chat)]
internal sealed class ChatDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => GuildChatUI.OpenUI();
}
