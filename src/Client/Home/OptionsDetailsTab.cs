namespace MORV.Client;

/// <summary>What there is to know about the game.</summary>
public sealed class OptionsDetailsTab : TabPanelContents
{
    private void OnCreditsClicked() => CreditsUI.OpenUI();
}
