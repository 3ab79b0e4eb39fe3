namespace MORV.Client;

/// <summary>The hub destination for the guild chat.</summary>
[Opens(HomePhase.Destination.Chat)]
internal sealed class ChatDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => GuildChatUI.OpenUI();
}
