namespace MORV.Client;

/// <summary>Lines and pictures that several screens show beside a thing in the shop.</summary>
internal static class ShopLabels
{
    /// <summary>How many are left ("CUR") of how many ("MAX"); hidden where there is no limit, or it isn't to be shown.</summary>
    /// <param name="anchor">What is hidden.</param>
    public static void ShowPurchaseLimit(this Label? text, SceneObject? anchor, MORVShopItem? item)
    {
        var (limit, count) = (0, 0);
        item?.GetFirstPurchaseLimitAndCount(out limit, out count);
        anchor?.IsActive = limit > 0 && item?.CatalogEntry?.m_hidePurchaseLimitInUI != true;
        text.SetMadlibArgs("CUR", Math.Max(0, limit - count), refresh: false);
        text.SetMadlibArgs("MAX", limit);
    }

    /// <summary>The picture that the store has for it on the web. The image is hidden until it is there.</summary>
    /// <param name="isWanted">By then the image may be for something else.</param>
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

    /// <param name="own">Words that came with the thing; they count before its text.</param>
    /// <returns>False: there is nothing to say.</returns>
    public static bool ShowWords(this Label? label, string? own, LocalizationText? text)
    {
        if (string.IsNullOrEmpty(own))
            label.SetText(text);
        else
            label.SetText(Session.LocSettings.m_textMadlibText, new MadlibBlock().AddVerbatim("TEXT", own));
        return !string.IsNullOrEmpty(own) || !text.IsNullOrEmpty();
    }
}
