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

    /// <summary>Beside the pointer, while a hero's entry is held.</summary>
    [TemplateIDField(Required = true)] public int m_tapAndHoldObjectTID;

    /// <summary>On the entry of a hero who has all points of a tier of talents.</summary>
    [TemplateIDField(Required = true)] public int m_maxItemDisplayObjectTID;

    /// <summary>The clippings of the hero in focus come before its counters.</summary>
    public ResourcesState m_characterLibraryResourcesState = new();
}
