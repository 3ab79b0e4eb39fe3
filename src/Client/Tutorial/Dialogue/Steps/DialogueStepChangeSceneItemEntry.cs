namespace MORV.Client;

/// <summary>Replaces an item on the stage with another one.</summary>
public sealed class DialogueStepChangeSceneItemEntry : DialogueStepEntry
{
    // 0 for none.
    [TemplateIDField] public int m_sceneItemChangeFromTID;
    [TemplateIDField] public int m_sceneItemChangeToTID;

    [NonSerialized] private ChangeSceneItemSubStep m_currentSubStep;

    private enum ChangeSceneItemSubStep { Init, WaitingForShowAndHide }

    public override void DoStep()
    {
        if (m_currentSubStep == ChangeSceneItemSubStep.Init)
            Begin();
        else if (!IsAnimating(m_sceneItemChangeFromTID) && !IsAnimating(m_sceneItemChangeToTID))
            AdvanceStep();
    }

    public override void ResetStep() => m_currentSubStep = ChangeSceneItemSubStep.Init;

    private static bool IsAnimating(int itemTID) => Manager.GetSceneItem(itemTID)?.IsAnimating == true;

    private void Begin()
    {
        if (m_sceneItemChangeToTID != tid.NULL)
        {
            if (UIManager.Instance.OpenUI<DialogueSceneItem>(m_sceneItemChangeToTID) is not { } item)
            {
                EndDialogue();
                return;
            }
            Manager.AddSceneItem(m_sceneItemChangeToTID, item);
        }
        Manager.GetSceneItem(m_sceneItemChangeFromTID)?.Hide();
        m_currentSubStep = ChangeSceneItemSubStep.WaitingForShowAndHide;
    }
}
