namespace MORV.Client;

/// <summary>Dice on a sheet of paper: their faces flick by, and come to rest on what was rolled.</summary>
public sealed class FlatDice : Component
{
    private const int FLICKS = 9;
    private const float QUICKEST = 0.05f, SLOWEST = 0.16f;

    private readonly List<Image> m_dice = [];

    /// <summary>The picture of one face of one die.</summary>
    public static int FaceTID(ItemInstance die, int faceIndex) =>
        die.Session.Loader.LoadAsset<DieFaceDescriptor>(die.Die!.LookupFaceType(die, faceIndex))?.UISpriteTID ?? tid.NULL;

    /// <summary>Lays them down pale, as not yet thrown.</summary>
    public void Lay(DieCollection dice)
    {
        m_dice.ForEach(image => image.Owner.IsActive = false);
        Show(dice, index => dice.Dice[index].Die!.GetNumFaces(dice.Dice[index]) - 1, 0);
        Owner.Box!.Alpha = 0.35f;
    }

    /// <param name="faces">The index of the face that each die ends on.</param>
    public IEnumerator Roll(DieCollection dice, IReadOnlyList<int> faces)
    {
        Owner.Box!.Alpha = 1;
        AudioManager.PlaySound("dice-bone");
        for (var left = FLICKS; left > 0; left--)
        {
            Show(dice, index => Looks.Random.Next(dice.Dice[index].Die!.GetNumFaces(dice.Dice[index])), left * 37);
            yield return Wait.Seconds(float.Lerp(SLOWEST, QUICKEST, left / (float)FLICKS));
        }

        Show(dice, faces.ElementAtOrDefault, 0);
    }

    private void Show(DieCollection dice, Func<int, int> faceOf, float angle)
    {
        foreach (var (index, (image, die)) in m_dice.Zip(dice.Dice).Index())
        {
            image.ApplySprite(FaceTID(die, faceOf(index)));
            image.Owner.LocalAngles = new(0, 0, angle);
        }
    }
}
