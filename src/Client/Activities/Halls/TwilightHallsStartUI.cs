namespace MORV.Client;

/// <summary>Only holds a list of heroes, which a layout can fill.</summary>
public sealed class TwilightHallsStartUI : CharacterInventoryHolder
{
    [FromLayout] private readonly CharacterInventoryPanel m_characterInventoryPanel = null!;

    public override CharacterInventoryPanel CharInventoryPanel => m_characterInventoryPanel;

    public override bool HasRecommendations => false;

    public override void EntryClicked(CharacterEntry entry)
    {
    }
}
