namespace MORV.Client;

/// <summary>The hub destination for the player's friends.</summary>
[Opens(HomePhase.Destination.Friends)]
internal sealed class FriendsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => FriendsUI.OpenUI();
}
