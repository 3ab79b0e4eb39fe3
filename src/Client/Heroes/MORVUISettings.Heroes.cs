namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_characterSelectionUITID;
    [TemplateIDField(Required = true)] public int m_characterLibraryUITID;
    [TemplateIDField(Required = true)] public int m_statInfoUITID;
    [TemplateIDField(Required = true)] public int m_rankUpUITID;
    [TemplateIDField(Required = true)] public int m_unlockConfirmationMessageBoxUITID;

    /// <summary>The clippings of the hero in focus come before its counters.</summary>
    public ResourcesState m_characterLibraryResourcesState = new();
}
