namespace MORV.Client;

/// <summary>Shows the ring of elements, in which each one hurts the next more.</summary>
public sealed class ElementRingUI : Component
{
    public static ElementRingUI? OpenUI() => UIManager.OpenTracked<ElementRingUI>(MORVUISettings.Instance.ElementRingUITID);

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
