namespace MORV.Client;

/// <summary>Sets animator parameters of a speaker, an item or the stage itself.</summary>
public sealed class DialogueStepSetAnimatorVariableEntry : InstantDialogueStepEntry
{
    [TemplateIDField(typeof(DialogueSpeaker))] public int m_speakerTID;
    [TemplateIDField] public int m_sceneItemTID;
    public DialogueAnimationTargetLogicList m_animationTargetLogic = [];

    protected override bool Do()
    {
        var speaker = Manager.GetModelStateKeys().FirstOrDefault(speaker => m_speakerTID != tid.NULL && speaker.TID == m_speakerTID);
        foreach (var logic in m_animationTargetLogic)
            Manager.SetAnimationTrigger(speaker, logic);
        foreach (var logic in m_animationTargetLogic)
            Manager.GetSceneItem(m_sceneItemTID)?.SetAnimationTrigger(logic);
        foreach (var logic in m_animationTargetLogic)
            logic.SetAnimationTrigger(Manager.Scene);
        return true;
    }
}

/// <summary>Sets a text of an item on the stage.</summary>
public sealed class DialogueStepSetTextEntry : InstantDialogueStepEntry
{
    [TemplateIDField(Required = true)] public int m_itemTID;

    /// <summary>The tag of that text.</summary>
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

/// <summary>Plays a sound, which continues even if the dialogue is skipped.</summary>
public sealed class DialogueStepPlaySoundEntry : InstantDialogueStepEntry
{
    private readonly SpecificSoundGroup m_soundToPlay = new();

    public SpecificSoundGroup SoundToPlay => m_soundToPlay;

    protected override bool Do()
    {
        if (m_soundToPlay.BankID == tid.NULL)
            return false;
        m_soundToPlay.Play();
        return true;
    }
}

/// <summary>Fires an audio event. What it does is defined by the sound banks.</summary>
public sealed class DialogueStepFireAudioEventEntry : InstantDialogueStepEntry
{
    public string m_eventName = "";

    protected override bool Do()
    {
        AudioManager.OrNone?.FireEvent(m_eventName);
        return true;
    }
}
