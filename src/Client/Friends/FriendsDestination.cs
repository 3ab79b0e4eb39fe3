namespace MORV.Client;

/// <summary>The player's friends.</summary>
[Opens(HomePhase.Destination.Friends)]
internal sealed class FriendsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => FriendsUI.OpenUI();
}
