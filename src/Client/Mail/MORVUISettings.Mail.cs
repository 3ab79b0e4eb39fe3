namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_inboxUITID;
    [TemplateIDField(Required = true)] private readonly int m_inboxMessageDetailsUITID;

    /// <summary>The counters that gifts fly to.</summary>
    private readonly ResourcesState m_inboxResourcesState = new();

    /// <summary>The parcel that represents all gifts of a message if there are many.</summary>
    [TemplateIDField(typeof(DescriptorTemplate), Required = true)] private readonly int m_mailboxBundleDescriptorTID;

    public int InboxUITID => m_inboxUITID;
    public int InboxMessageDetailsUITID => m_inboxMessageDetailsUITID;
    public ResourcesState InboxResourcesState => m_inboxResourcesState;
    public int MailboxBundleDescriptorTID => m_mailboxBundleDescriptorTID;
}
