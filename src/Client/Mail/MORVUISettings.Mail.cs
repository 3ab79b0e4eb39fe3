namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_inboxUITID;
    [TemplateIDField(Required = true)] public int m_inboxMessageDetailsUITID;

    /// <summary>The counters that gifts fly to.</summary>
    public ResourcesState m_inboxResourcesState = new();

    /// <summary>The parcel that represents all gifts of a message if there are many.</summary>
    [TemplateIDField(typeof(DescriptorTemplate), Required = true)] public int m_mailboxBundleDescriptorTID;
}
