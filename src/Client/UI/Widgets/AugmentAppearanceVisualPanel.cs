namespace MORV.Client;

/// <summary>A panel that also explains what an augment does while it is active on a fighter.</summary>
public class AugmentAppearanceVisualPanel : AppearanceVisualPanel
{
    [FromLayout] private readonly Label? m_activeDescriptionText;

    public override void Initialize(AppearanceComponent? appearance, MadlibBlock? descriptionBlock = null)
    {
        base.Initialize(appearance, descriptionBlock);
        if (appearance is AugmentAppearance augment)
            m_activeDescriptionText.SetText(augment.ActiveDesc, descriptionBlock);
    }

    public override void Initialize(MORVDisplayInfo? displayInfo, MadlibBlock? descriptionBlock = null)
    {
        if (displayInfo is AppearanceDisplayInfo info)
        {
            Initialize(info.Appearance, descriptionBlock);
            return;
        }

        base.Initialize(displayInfo, descriptionBlock);
        m_activeDescriptionText?.Text = "";
    }
}
