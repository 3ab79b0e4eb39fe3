namespace MORV.Client;

/// <summary>Texts and pictures that several screens show for a shop item.</summary>
internal static class ShopLabels
{
    /// <summary>Shows how many are left ("CUR") of how many ("MAX"). Hidden if there is no limit, or if it isn't to be shown.</summary>
    /// <param name="anchor">The part that is hidden.</param>
    public static void ShowPurchaseLimit(this Label? text, SceneObject? anchor, MORVShopItem? item)
    {
        var limit = 0;
        var count = 0;
        item?.GetFirstPurchaseLimitAndCount(out limit, out count);
        anchor?.IsActive = limit > 0 && item?.CatalogEntry?.HidePurchaseLimitInUI != true;
        text.SetMadlibArgs("CUR", Math.Max(0, limit - count), refresh: false);
        text.SetMadlibArgs("MAX", limit);
    }

    /// <summary>Shows the item's picture from the web. The image is hidden until that is loaded.</summary>
    /// <param name="isWanted">Returns false if the image is used for something else by then.</param>
    public static void ShowPictureOf(this Image image, Platform.Store.Item item, Func<bool> isWanted)
    {
        image.Owner.IsActive = false;
        if (item.Icon is { } loaded)
            Show(loaded);
        else
            item.LoadImage(Show);

        void Show(Texture? picture)
        {
            if (picture is null || !image.Alive() || !isWanted())
                return;
            image.Sprite = new(picture, new(0.5f));
            image.Owner.IsActive = true;
        }
    }

    /// <param name="own">The item's own words, which take precedence over the text.</param>
    /// <returns>False if there is nothing to show.</returns>
    public static bool ShowWords(this Label? label, string? own, LocalizationText? text)
    {
        if (string.IsNullOrEmpty(own))
            label.SetText(text);
        else
            label.SetText(Session.LocSettings.TextMadlibText, new MadlibBlock().AddVerbatim("TEXT", own));
        return !string.IsNullOrEmpty(own) || !text.IsNullOrEmpty();
    }
}
