namespace MORV.Client;

/// <summary>A title in the list from which the player chooses one. Locked titles are listed too.</summary>
public sealed class PlayerTitleEntryVisual : PlayerCustomizationOptionEntryVisual
{
    [FromLayout] private readonly Label? m_lockedTitleText;

    public override void Refresh()
    {
        base.Refresh();
        if (OptionTemplate?.Appearance is { } look)
            m_lockedTitleText.SetText(look.Name);
    }
}
