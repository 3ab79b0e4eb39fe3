namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_characterSelectionUITID;
    [TemplateIDField(Required = true)] public int m_characterLibraryUITID;
    [TemplateIDField(Required = true)] public int m_characterLibraryNoChangesAllowedUITID;
    [TemplateIDField(Required = true)] public int m_characterLibraryRecommendedUITID;
    [TemplateIDField(Required = true)] public int m_consumablesUITID;
    [TemplateIDField(Required = true)] public int m_elementRingUITID;
    [TemplateIDField(Required = true)] public int m_renderedCharacterInspectorUITID;
    [TemplateIDField(Required = true)] public int m_statInfoUITID;
    [TemplateIDField(Required = true)] public int m_heroFilterUITID;
    [TemplateIDField(Required = true)] public int m_rankUpUITID;
    [TemplateIDField(Required = true)] public int m_unlockConfirmationMessageBoxUITID;
    [TemplateIDField(Required = true)] public int m_unlockPassivesConfirmationMessageBoxUITID;
    [TemplateIDField(Required = true)] public int m_passiveTalentInspectorUITID;

    [TemplateIDField(Required = true)] public int m_shardInspectorUITID;

    /// <summary>Shown beside the pointer while a hero's entry is being held.</summary>
    [TemplateIDField(Required = true)] public int m_tapAndHoldObjectTID;

    /// <summary>Shown on the entry of a hero who has all talent points of a tier.</summary>
    [TemplateIDField(Required = true)] public int m_maxItemDisplayObjectTID;

    /// <summary>The shards of the selected hero are shown in front of these currencies.</summary>
    public ResourcesState m_characterLibraryResourcesState = new();
}
