namespace MORV.Tests;

/// <summary>Twelve cards, four from each of three boards, as their screens show them.</summary>
internal sealed class DozenCardsShot : IShot
{
    private const float SCALE = 0.335f;

    private static readonly (string Kind, string Card)[] sm_cards =
    [
        ("JOURNAL", "pages/lost-one-cat"), ("MEETING", "meetings/half-a-bun"), ("MEETING", "meetings/yesterdays-buns"),
        ("JOURNAL", "pages/under-glass"),
        ("MEETING", "meetings/a-crab-between-boxes"), ("TRIAL", "trials/the-gulls-chips"), ("STALL", "stalls/bits-of-harbour"),
        ("MEETING", "meetings/the-ferryman"),
        ("JOURNAL", "pages/the-bears-statement"), ("WAGER", "wagers/jack-again"), ("TRIAL", "trials/the-wobbly-tower"),
        ("MEETING", "meetings/the-rocking-horse"),
    ];

    public void Show(GameRig game)
    {
        var table = new SceneObject("Table", UICanvas.GetUICanvas("Screens")!.Owner, withBox: true);
        table.Box!.Fill();
        table.Add<Image>().Color = Theme.Color("walnut");
        foreach (var (index, (kind, path)) in sm_cards.Index())
        {
            var card = TestContent.Library.Get<CardTemplate>($"cards/{path}").Appearance!;
            var page = AssetFactory.Instance.InstantiateAsset(TestContent.Id("screens/Board/CardPage"), table)!;
            page.Get<CardPage>()!.Show($"TABLE_{kind}", card.SpriteTID, card.Name, card.Desc);
            page.LocalScale = new(SCALE);
            page.Box!.AnchoredPosition = new((index % 4 - 1.5f) * 318, (1 - index / 4) * 228);
        }

        game.App.Run(1);
    }
}
