namespace MORV.Client;

/// <summary>The ring of elements: who hurts whom more.</summary>
public sealed class ElementRingUI : Component
{
    public static ElementRingUI? OpenUI() => UIManager.OpenTracked<ElementRingUI>(MORVUISettings.Instance.m_elementRingUITID);

    private void OnCloseClicked() => UIManager.CloseUI(this);
}
