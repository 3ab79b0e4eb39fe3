using static MORV.Client.SceneMaterials;

namespace MORV.Client;

/// <summary>A wooden chest with its lid thrown back, full of coins, and some that have rolled out.</summary>
public sealed class OpenChest : HasRenderersAppearanceVisual
{
    private const int COINS_INSIDE = 70;
    private const int COINS_OUTSIDE = 16;

    protected override void OnCreated()
    {
        var wood = new MeshBuilder();
        var brass = new MeshBuilder();
        var light = new MeshBuilder();
        Board(Matrix4x4.CreateTranslation(0, 0.6f, -0.95f), new(1.62f, 0.6f, 0.08f));
        Board(Matrix4x4.CreateTranslation(0, 0.6f, 0.95f), new(1.62f, 0.6f, 0.08f));
        Board(Matrix4x4.CreateRotationX(0.3f) * Matrix4x4.CreateTranslation(0, 1.88f, 1.25f), new(1.66f, 0.72f, 0.1f));
        foreach (var side in (ReadOnlySpan<float>)[-1.54f, 1.54f])
            wood.At(new(side, 0.6f, 0)).Block(new(0.08f, 0.6f, 0.95f), 0.03f, new Skin(Paint("leather")));
        brass.At(new(0, 0.95f, -1.03f)).Block(new(0.2f, 0.26f, 0.03f), 0.02f, new Skin(Paint("brass")));
        wood.At(new(0, 0.9f, -1.06f)).Block(new(0.04f, 0.09f, 0.02f), 0.015f, new Skin(Paint("soot")));
        light.At(new(0, 0.8f, 0)).Block(new(1.5f, 0.1f, 0.86f), 0.02f, new Skin(Paint("flame")));
        AddCoins(brass);

        Owner.AddModel("Wood", wood.ToMesh(), Finish(shine: 0.2f));
        Owner.AddModel("Brass", brass.ToMesh(), Finish(shine: 0.85f));
        Owner.AddModel("Light", light.ToMesh(), Glowing());

        // Three planks, held by brass bands.
        void Board(Matrix4x4 place, Vector3 half)
        {
            for (var plank = -1; plank <= 1; plank++)
            {
                wood.Place = Matrix4x4.CreateTranslation(0, plank * half.Y * 2 / 3, 0) * place;
                wood.Block(half with { Y = half.Y / 3 }, 0.025f, new Skin(Paint("leather").Mix(Paint("chestnut"), 0.4f + plank * 0.3f)));
            }
            foreach (var (x, width) in (ReadOnlySpan<(float, float)>)[(-1.58f, 0.07f), (-1.05f, 0.13f), (1.05f, 0.13f), (1.58f, 0.07f)])
            {
                brass.Place = Matrix4x4.CreateTranslation(x, 0, 0) * place;
                brass.Block(new(width, half.Y + 0.015f, half.Z + 0.015f), 0.015f, new Skin(Paint("brass")));
            }
        }
    }

    private static void AddCoins(MeshBuilder mesh)
    {
        var random = new Random(5);
        var gold = Theme.Color("gold");
        for (var i = 0; i < COINS_INSIDE + COINS_OUTSIDE; i++)
        {
            mesh.Place = i < COINS_INSIDE
                ? Matrix4x4.CreateFromYawPitchRoll(i, Around(0, 0.5f), Around(0, 0.5f))
                    * Matrix4x4.CreateTranslation(Around(0, 1.3f), Around(1.05f, 0.12f), Around(0, 0.68f))
                : Matrix4x4.CreateTranslation(Around(2.6f, 1.3f) * (i % 2 * 2 - 1), Around(0.02f, 0.02f), Around(-1.7f, 0.6f));
            mesh.Cylinder(0.07f, 0.2f, 0.2f, new(gold), 0.015f);
            mesh.Cylinder(0.08f, 0.14f, 0.13f, new(gold.Mix(Paint("ochre"), 0.5f)), 0.01f);
        }

        float Around(float middle, float reach) => middle + (random.NextSingle() * 2 - 1) * reach;
    }

    private static Material Finish(float shine)
    {
        var material = new Material("standard");
        material.SetFloat("_Shine", shine);
        return material;
    }
}
