namespace MORV.Shared;

/// <summary>An offer bundle while the player puts it together.</summary>
public abstract class OfferBundle
{
    private readonly OfferBundleTemplate m_bundleTemplate;
    private readonly Slot[] m_slots;

    /// <param name="choicesPerSlot">As many as the template has slots.</param>
    protected OfferBundle(OfferBundleTemplate? bundleTemplate, IReadOnlyList<IEnumerable<CatalogEntry?>?>? choicesPerSlot)
    {
        if (bundleTemplate?.BundleDefinition is null)
            throw new ArgumentNullException(nameof(bundleTemplate), "Bundle Template and Definition must not be null");
        var count = bundleTemplate.Slots?.Count ?? 0;
        if ((choicesPerSlot?.Count ?? 0) != count)
            throw new ArgumentException($"Expected choices for {count} slots");
        (m_bundleTemplate, m_slots) = (bundleTemplate, [.. (choicesPerSlot ?? []).Select(choices => new Slot(choices ?? []))]);
    }

    public OfferBundleTemplate BundleTemplate => m_bundleTemplate;
    public IReadOnlyList<Slot> Slots => m_slots;

    /// <summary>One slot: what can be picked, and what was.</summary>
    public sealed class Slot(IEnumerable<CatalogEntry?> availableChoices)
    {
        private CatalogEntry? m_selectedCatalogEntry;

        /// <summary>Null where the catalogue doesn't know what the service has offered.</summary>
        public IReadOnlyList<CatalogEntry?> AvailableChoices { get; } = [.. availableChoices];

        /// <summary>Null: nothing is picked. What can't be picked is ignored.</summary>
        public CatalogEntry? SelectedCatalogEntry
        {
            get => m_selectedCatalogEntry;
            set => m_selectedCatalogEntry = value is null || AvailableChoices.Contains(value) ? value : m_selectedCatalogEntry;
        }

        /// <inheritdoc cref="SelectedCatalogEntry"/>
        public string? SelectedBundleSKU
        {
            get => m_selectedCatalogEntry?.m_bundleSKU;
            set
            {
                if (value != SelectedBundleSKU)
                    m_selectedCatalogEntry = value is null ? null
                        : AvailableChoices.FirstOrDefault(choice => choice?.m_bundleSKU == value) ?? m_selectedCatalogEntry;
            }
        }
    }
}
