namespace MORV.Shared;

/// <summary>A customizable offer bundle while the player chooses its contents.</summary>
public abstract class OfferBundle
{
    private readonly OfferBundleTemplate m_bundleTemplate;
    private readonly Slot[] m_slots;

    /// <param name="choicesPerSlot">Must have as many elements as the template has slots.</param>
    protected OfferBundle(OfferBundleTemplate? bundleTemplate, IReadOnlyList<IEnumerable<CatalogEntry?>?>? choicesPerSlot)
    {
        if (bundleTemplate?.BundleDefinition is null)
            throw new ArgumentNullException(nameof(bundleTemplate), "Bundle Template and Definition must not be null");
        var count = bundleTemplate.Slots?.Count ?? 0;
        if ((choicesPerSlot?.Count ?? 0) != count)
            throw new ArgumentException($"Expected choices for {count} slots");
        m_bundleTemplate = bundleTemplate;
        m_slots = [.. (choicesPerSlot ?? []).Select(choices => new Slot(choices ?? []))];
    }

    public OfferBundleTemplate BundleTemplate => m_bundleTemplate;
    public IReadOnlyList<Slot> Slots => m_slots;

    /// <summary>A slot with the available choices and the player's selection.</summary>
    public sealed class Slot(IEnumerable<CatalogEntry?> availableChoices)
    {
        private CatalogEntry? m_selectedCatalogEntry;

        /// <summary>An element is null if the catalogue doesn't contain the choice that the service has sent.</summary>
        public IReadOnlyList<CatalogEntry?> AvailableChoices { get; } = [.. availableChoices];

        /// <summary>Null if nothing is selected. Entries that aren't available are ignored.</summary>
        public CatalogEntry? SelectedCatalogEntry
        {
            get => m_selectedCatalogEntry;
            set => m_selectedCatalogEntry = value is null || AvailableChoices.Contains(value) ? value : m_selectedCatalogEntry;
        }

        /// <inheritdoc cref="SelectedCatalogEntry"/>
        public string? SelectedBundleSKU
        {
            get => m_selectedCatalogEntry?.BundleSKU;
            set
            {
                if (value != SelectedBundleSKU)
                    m_selectedCatalogEntry = value is null ? null
                        : AvailableChoices.FirstOrDefault(choice => choice?.BundleSKU == value) ?? m_selectedCatalogEntry;
            }
        }
    }
}
