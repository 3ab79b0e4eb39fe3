namespace MORV.Client;

/// <summary>Opens the stage with all its items, and then lets the first speakers enter.</summary>
public class DialogueStepInitEntry : DialogueStep
{
    [TemplateIDField(typeof(DialogueSpeaker))] public int m_speakerATID;
    [TemplateIDField(typeof(DialogueSpeaker))] public int m_speakerBTID;
    [TemplateIDField(typeof(DialogueSpeaker))] private readonly int m_speakerCTID;
    [TemplateIDField(typeof(DialogueSpeaker))] private readonly int m_speakerDTID;
    [TemplateIDField(typeof(DialogueSpeaker))] private readonly int m_speakerETID;

    // Empty for the speaker's usual outfit.
    private readonly string m_speakerAOverrideOutfit = "";
    private readonly string m_speakerBOverrideOutfit = "";
    private readonly string m_speakerCOverrideOutfit = "";
    private readonly string m_speakerDOverrideOutfit = "";
    private readonly string m_speakerEOverrideOutfit = "";

    /// <summary>The speech window.</summary>
    [TemplateIDField] public int m_windowTID;

    [TemplateIDField(Required = true)] public int m_sceneTID;
    [TemplateIDField] public List<int> m_sceneItemTIDs = [];

    [NonSerialized] private InitSubStep m_currentSubStep;

    private enum InitSubStep { Instancing, AwaitingAllShown, InstancingSpeakers }

    public virtual int SpeakerATID => m_speakerATID;
    public virtual int SpeakerBTID => m_speakerBTID;
    public virtual int SpeakerCTID => m_speakerCTID;
    public virtual int SpeakerDTID => m_speakerDTID;
    public virtual int SpeakerETID => m_speakerETID;
    public virtual string SpeakerAOverrideOutfit => m_speakerAOverrideOutfit;
    public virtual string SpeakerBOverrideOutfit => m_speakerBOverrideOutfit;
    public virtual string SpeakerCOverrideOutfit => m_speakerCOverrideOutfit;
    public virtual string SpeakerDOverrideOutfit => m_speakerDOverrideOutfit;
    public virtual string SpeakerEOverrideOutfit => m_speakerEOverrideOutfit;

    public override void DoStep()
    {
        switch (m_currentSubStep)
        {
            case InitSubStep.Instancing:
                OpenStage();
                break;
            case InitSubStep.AwaitingAllShown when Manager.AreSceneItemsShown():
                m_currentSubStep = InitSubStep.InstancingSpeakers;
                break;
            case InitSubStep.InstancingSpeakers:
                Manager.LoadSpeaker(SpeakerATID, DialogueSpeakerID.SpeakerA, SpeakerAOverrideOutfit, moveInSpeaker: true);
                Manager.LoadSpeaker(SpeakerBTID, DialogueSpeakerID.SpeakerB, SpeakerBOverrideOutfit, moveInSpeaker: true);
                Manager.LoadSpeaker(SpeakerCTID, DialogueSpeakerID.SpeakerC, SpeakerCOverrideOutfit, moveInSpeaker: true);
                Manager.LoadSpeaker(SpeakerDTID, DialogueSpeakerID.SpeakerD, SpeakerDOverrideOutfit, moveInSpeaker: true);
                Manager.LoadSpeaker(SpeakerETID, DialogueSpeakerID.SpeakerE, SpeakerEOverrideOutfit, moveInSpeaker: true);
                AdvanceStep();
                break;
        }
    }

    public override void ResetStep() => m_currentSubStep = InitSubStep.Instancing;

    /// <summary>Returns false if anything is missing on the stage, which ends the dialogue.</summary>
    protected virtual bool InitStepInstancingComplete() => true;

    private void OpenStage()
    {
        var isOpen = Manager.OpenScene(m_sceneTID);
        foreach (var itemTID in isOpen ? m_sceneItemTIDs : [])
        {
            if (UIManager.Instance.OpenUI<DialogueSceneItem>(itemTID) is { } item)
                Manager.AddSceneItem(itemTID, item);
        }

        if (!isOpen || !InitStepInstancingComplete())
        {
            EndDialogue();
            return;
        }
        Manager.InitDialogue(m_windowTID);
        m_currentSubStep = InitSubStep.AwaitingAllShown;
    }
}
