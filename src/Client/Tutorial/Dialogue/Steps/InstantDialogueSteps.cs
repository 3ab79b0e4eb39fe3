namespace MORV.Client;

/// <summary>Has a speaker, a thing or the stage itself do something.</summary>
public sealed class DialogueStepSetAnimatorVariableEntry : InstantDialogueStepEntry
{
    [TemplateIDField(typeof(DialogueSpeaker))] public int m_speakerTID;
    [TemplateIDField] public int m_sceneItemTID;
    public DialogueAnimationTargetLogicList m_animationTargetLogic = [];

    protected override bool Do()
    {
        var speaker = Manager.GetModelStateKeys().FirstOrDefault(speaker => m_speakerTID != tid.NULL && speaker.TID == m_speakerTID);
        m_animationTargetLogic.ForEach(logic => Manager.SetAnimationTrigger(speaker, logic));
        m_animationTargetLogic.ForEach(logic => Manager.GetSceneItem(m_sceneItemTID)?.SetAnimationTrigger(logic));
        m_animationTargetLogic.ForEach(logic => logic.SetAnimationTrigger(Manager.Scene));
        return true;
    }
}

/// <summary>Writes on a thing that is on the stage.</summary>
public sealed class DialogueStepSetTextEntry : InstantDialogueStepEntry
{
    [TemplateIDField(Required = true)] public int m_itemTID;

    /// <summary>Which of its texts.</summary>
    public string m_tag = "";

    public LocalizationText? m_text;

    public override void Check(ContentReport report)
    {
        if (m_tag == "")
            report.Error(this, nameof(m_tag), "without a tag no text is found, and the dialogue ends");
    }

    protected override bool Do()
    {
        if (m_tag == "" || Manager.GetSceneItem(m_itemTID) is not { } item)
            return false;
        item.SetText(m_text, m_tag);
        return true;
    }
}

/// <summary>A sound that goes on by itself, also when the dialogue is skipped.</summary>
public sealed class DialogueStepPlaySoundEntry : InstantDialogueStepEntry
{
    public SpecificSoundGroup m_soundToPlay = new();

    public SpecificSoundGroup SoundToPlay => m_soundToPlay;

    protected override bool Do()
    {
        if (m_soundToPlay.BankID == tid.NULL)
            return false;
        m_soundToPlay.Play();
        return true;
    }
}

/// <summary>For what the sound banks do at an event of that name.</summary>
public sealed class DialogueStepFireAudioEventEntry : InstantDialogueStepEntry
{
    public string m_eventName = "";

    protected override bool Do()
    {
        AudioManager.OrNone?.FireEvent(m_eventName);
        return true;
    }
}
