namespace MORV.Client;

// The overlays, messages and the arrow of tutorials, and the tags of the objects on which they are placed.
public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_tutorialModalOverlayTID;
    [TemplateIDField(Required = true)] public int m_darkenedTutorialModalOverlayTID;
    [TagField] public string m_tutorialModalOverlayParentTag = "";
    [TemplateIDField(Required = true)] public int m_tutorialArrowTID;
    [TemplateIDField(Required = true)] public int m_belowDiceDialogPopupTID;
    [TagField] public string m_belowDiceDialogParentTag = "";
    [TemplateIDField(Required = true)] public int m_aboveDiceDialogPopupTID;
    [TagField] public string m_aboveDiceDialogParentTag = "";
}
