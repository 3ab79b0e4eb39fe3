namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField] public int m_heroArenaActivityLockedUITID;
    [TemplateIDField] public int m_factionStrongholdsHomeUITID;
    [TemplateIDField] public int m_factionStrongholdsHowItWorksUITID;

    public ResourcesState m_factionStrongholdsResourcesState = new();
}
