namespace MORV.Client;

/// <summary>The buttons for sorting and filtering the list of heroes around them.</summary>
public sealed class HeroListControls : Component
{
    [FromLayout] private readonly SceneObject m_menuPlace = null!;

    /// <summary>Whether the menu opens above the buttons, for a list at the lower edge.</summary>
    [FromLayout] private readonly bool m_opensUpwards;

    private CharacterInventoryPanel List => Owner.GetAbove<CharacterInventoryPanel>()!;
    private CharacterInventoryHolder Holder => Owner.GetAbove<CharacterInventoryHolder>()!;

    protected override void OnCreated()
    {
        if (!m_opensUpwards)
            return;
        var menu = m_menuPlace.Children[0].Box!;
        menu.Pivot = Vector2.UnitX;
        menu.AnchoredPosition = new(0, Owner.Box!.Area.Height + 2 * -m_menuPlace.Box!.AnchoredPosition.Y);
    }

    [FromLayout]
    private void OnFilterClicked() => Holder.OnFilterButton();

    [FromLayout]
    private void OnFilterSwitchClicked() => Holder.ToggleFilterIsEnabled();

    [FromLayout]
    private void OnDropDownClicked() => List.ToggleSortMenu();

    [FromLayout]
    private void OnSortClicked(CharacterInventoryPanel.SortType sortType) => List.SortCombatants(sortType);
}
