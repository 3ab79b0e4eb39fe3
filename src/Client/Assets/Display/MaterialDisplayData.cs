/// <summary>A material for images.</summary>
[CreateETLObjectType("materialdisplaydata")]
public sealed class MaterialDisplayData : TemplateObject
{
    private readonly Recipe? m_material;

    /// <summary>Shared by all images that use it.</summary>
    [Newtonsoft.Json.JsonIgnore]
    public Material? MaterialData => field = field.OrNone() ?? m_material?.Make();

    /// <summary>Sets the material, and activates the image.</summary>
    public void Apply(Image? image)
    {
        image?.Owner.IsActive = true;
        image?.Material = MaterialData;
    }

    /// <summary>A shader, and the values of its properties.</summary>
    public sealed class Recipe
    {
        private readonly string m_shader = "sprite";
        private readonly Dictionary<string, float> m_numbers = [];
        private readonly Dictionary<string, Color> m_colors = [];
        private readonly List<string> m_keywords = [];

        public Material Make()
        {
            var material = new Material(m_shader);
            foreach (var (name, number) in m_numbers)
                material.SetFloat(name, number);
            foreach (var (name, color) in m_colors)
                material.SetColor(name, color);
            foreach (var keyword in m_keywords)
                material.SetKeyword(keyword, on: true);
            return material;
        }
    }
}
