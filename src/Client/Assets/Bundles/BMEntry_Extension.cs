/// <summary>What only a game, with its cache of bundles, can say of one.</summary>
public static class BMEntry_Extension
{
    extension(BMEntry entry)
    {
        /// <summary>This version of it isn't on this machine.</summary>
        public bool IsPatchingRequired => !entry.IsPlayerBundle && !BundleCache.Has(entry.m_name, entry.m_version.Data);

        public bool IsPredownloadEligible => entry.IsRequiredDownload && entry.IsPatchingRequired;
    }
}
