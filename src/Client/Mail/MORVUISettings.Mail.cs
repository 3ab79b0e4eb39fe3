namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_inboxUITID;
    [TemplateIDField(Required = true)] public int m_inboxMessageDetailsUITID;

    /// <summary>The counters to which gifts fly.</summary>
    public ResourcesState m_inboxResourcesState = new();

    /// <summary>Stands for all gifts of a letter that holds many.</summary>
    [TemplateIDField(typeof(DescriptorTemplate), Required = true)] public int m_mailboxBundleDescriptorTID;
}
