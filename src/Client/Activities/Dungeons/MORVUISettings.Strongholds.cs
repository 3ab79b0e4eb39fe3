namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField] private readonly int m_heroArenaActivityLockedUITID;
    [TemplateIDField] private readonly int m_factionStrongholdsHomeUITID;
    [TemplateIDField] private readonly int m_factionStrongholdsHowItWorksUITID;

    private readonly ResourcesState m_factionStrongholdsResourcesState = new();

    public int HeroArenaActivityLockedUITID => m_heroArenaActivityLockedUITID;
    public int FactionStrongholdsHomeUITID => m_factionStrongholdsHomeUITID;
    public int FactionStrongholdsHowItWorksUITID => m_factionStrongholdsHowItWorksUITID;
    public ResourcesState FactionStrongholdsResourcesState => m_factionStrongholdsResourcesState;
}
