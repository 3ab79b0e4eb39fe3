namespace MORV.Client;

/// <summary>A person who can speak in a dialogue, with a name, name plates and figures.</summary>
[CreateETLObjectType("dialoguespeaker")]
public sealed class DialogueSpeaker : TemplateObject
{
    private readonly LocalizationText? m_speakerName;

    // One for each place at which the speaker can stand.
    [TemplateIDField] private readonly int m_speakerANamePlate;
    [TemplateIDField] private readonly int m_speakerBNamePlate;
    [TemplateIDField] private readonly int m_speakerCNamePlate;
    [TemplateIDField] private readonly int m_speakerDNamePlate;
    [TemplateIDField] private readonly int m_speakerENamePlate;

    [ReorderableListField] public List<ModelState> m_modelStates = [];

    public LocalizationText? SpeakerName => m_speakerName;
    public int SpeakerANamePlate => m_speakerANamePlate;
    public int SpeakerBNamePlate => m_speakerBNamePlate;
    public int SpeakerCNamePlate => m_speakerCNamePlate;
    public int SpeakerDNamePlate => m_speakerDNamePlate;
    public int SpeakerENamePlate => m_speakerENamePlate;

    public int NamePlateAt(DialogueSpeakerID position) => position switch
    {
        DialogueSpeakerID.SpeakerA => SpeakerANamePlate,
        DialogueSpeakerID.SpeakerB => SpeakerBNamePlate,
        DialogueSpeakerID.SpeakerC => SpeakerCNamePlate,
        DialogueSpeakerID.SpeakerD => SpeakerDNamePlate,
        DialogueSpeakerID.SpeakerE => SpeakerENamePlate,
        _ => tid.NULL,
    };

    /// <param name="stateName">The name of an outfit, in upper or lower case. Empty for the usual one.</param>
    /// <returns>The layout of the figure, or 0 if there is none.</returns>
    public int GetModelTIDForState(string? stateName)
    {
        var wanted = string.IsNullOrEmpty(stateName) ? DialogueManager.Instance.DefaultOutfitName : stateName;
        return m_modelStates.Find(state => string.Equals(state.StateName, wanted, StringComparison.OrdinalIgnoreCase))?.ModelTID ?? tid.NULL;
    }

    public override void Check(ContentReport report)
    {
        if (m_speakerName.IsNullOrEmpty())
            report.Error(this, nameof(m_speakerName), "a speaker needs a name");
        if (!m_modelStates.Exists(state => state.StateName == DialogueManager.DEFAULT_OUTFIT_NAME))
            report.Error(this, nameof(m_modelStates), $"one state must have the name \"{DialogueManager.DEFAULT_OUTFIT_NAME}\"");
    }

    /// <summary>One outfit.</summary>
    public sealed class ModelState : SingleLineAutoProperty
    {
        private readonly string m_stateName = DialogueManager.DEFAULT_OUTFIT_NAME;
        [TemplateIDField(Required = true)] private readonly int m_modelTID;

        public string StateName => m_stateName;
        public int ModelTID => m_modelTID;
    }
}
