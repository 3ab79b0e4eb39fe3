namespace MORV.Client;

/// <summary>A title in the list of those that the player can bear.</summary>
public sealed class PlayerTitleEntryVisual : PlayerCustomizationOptionEntryVisual
{
    private readonly Label? m_lockedTitleText;

    public override void Refresh()
    {
        base.Refresh();
        if (OptionTemplate?.Appearance is { } look)
            m_lockedTitleText.SetText(look.Name);
    }
}
