namespace MORV.Client;

/// <summary>The hub destination for the player's heroes.</summary>
[Opens(HomePhase.Destination.CharacterLibrary)]
internal sealed class CharacterLibraryDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => CharacterLibraryUI.OpenUI();
}
