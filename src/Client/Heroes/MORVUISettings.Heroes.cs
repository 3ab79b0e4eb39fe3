namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_characterSelectionUITID;
    [TemplateIDField(Required = true)] private readonly int m_characterLibraryUITID;
    [TemplateIDField(Required = true)] private readonly int m_characterLibraryNoChangesAllowedUITID;
    [TemplateIDField(Required = true)] private readonly int m_characterLibraryRecommendedUITID;
    [TemplateIDField(Required = true)] private readonly int m_consumablesUITID;
    [TemplateIDField(Required = true)] private readonly int m_elementRingUITID;
    [TemplateIDField(Required = true)] private readonly int m_renderedCharacterInspectorUITID;
    [TemplateIDField(Required = true)] private readonly int m_statInfoUITID;
    [TemplateIDField(Required = true)] private readonly int m_heroFilterUITID;
    [TemplateIDField(Required = true)] private readonly int m_rankUpUITID;
    [TemplateIDField(Required = true)] private readonly int m_unlockConfirmationMessageBoxUITID;
    [TemplateIDField(Required = true)] private readonly int m_unlockPassivesConfirmationMessageBoxUITID;
    [TemplateIDField(Required = true)] private readonly int m_passiveTalentInspectorUITID;

    [TemplateIDField(Required = true)] private readonly int m_shardInspectorUITID;

    /// <summary>Shown beside the pointer while a hero's entry is being held.</summary>
    [TemplateIDField(Required = true)] private readonly int m_tapAndHoldObjectTID;

    /// <summary>Shown on the entry of a hero who has all talent points of a tier.</summary>
    [TemplateIDField(Required = true)] private readonly int m_maxItemDisplayObjectTID;

    /// <summary>The shards of the selected hero are shown in front of these currencies.</summary>
    private readonly ResourcesState m_characterLibraryResourcesState = new();

    public int CharacterSelectionUITID => m_characterSelectionUITID;
    public int CharacterLibraryUITID => m_characterLibraryUITID;
    public int CharacterLibraryNoChangedAllowedUITID => m_characterLibraryNoChangesAllowedUITID;
    public int CharacterLibraryRecommendedUITID => m_characterLibraryRecommendedUITID;
    public int ConsumablesUITID => m_consumablesUITID;
    public int ElementRingUITID => m_elementRingUITID;
    public int RenderedCharacterInspectorUITID => m_renderedCharacterInspectorUITID;
    public int StatInfoUITID => m_statInfoUITID;
    public int HeroFilterUITID => m_heroFilterUITID;
    public int RankUpUITID => m_rankUpUITID;
    public int UnlockConfirmationMessageBoxUITID => m_unlockConfirmationMessageBoxUITID;
    public int UnlockPassivesConfirmationMessageBoxUITID => m_unlockPassivesConfirmationMessageBoxUITID;
    public int PassiveTalentInspectorUITID => m_passiveTalentInspectorUITID;
    public int ShardInspectorUITID => m_shardInspectorUITID;
    public int TapAndHoldObjectTID => m_tapAndHoldObjectTID;
    public int MaxItemDisplayObjectTID => m_maxItemDisplayObjectTID;
    public ResourcesState CharacterLibraryResourcesState => m_characterLibraryResourcesState;
}
