namespace MORV.Client;

// The overlays, messages and the arrow of tutorials, and the tags of the objects on which they are placed.
public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_tutorialModalOverlayTID;
    [TemplateIDField(Required = true)] private readonly int m_darkenedTutorialModalOverlayTID;
    [TagField] private readonly string m_tutorialModalOverlayParentTag = "";
    [TemplateIDField(Required = true)] private readonly int m_tutorialArrowTID;
    [TemplateIDField(Required = true)] private readonly int m_belowDiceDialogPopupTID;
    [TagField] private readonly string m_belowDiceDialogParentTag = "";
    [TemplateIDField(Required = true)] private readonly int m_aboveDiceDialogPopupTID;
    [TagField] private readonly string m_aboveDiceDialogParentTag = "";

    public int TutorialModalOverlayTID => m_tutorialModalOverlayTID;
    public int DarkenedTutorialModalOverlayTID => m_darkenedTutorialModalOverlayTID;
    public string TutorialModalOverlayParentTag => m_tutorialModalOverlayParentTag;
    public int TutorialArrowTID => m_tutorialArrowTID;
    public int BelowDiceDialogPopupTID => m_belowDiceDialogPopupTID;
    public string BelowDiceDialogParentTag => m_belowDiceDialogParentTag;
    public int AboveDiceDialogPopupTID => m_aboveDiceDialogPopupTID;
    public string AboveDiceDialogParentTag => m_aboveDiceDialogParentTag;
}
