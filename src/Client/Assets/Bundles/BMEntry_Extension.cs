/// <summary>Extends bundle entries with what depends on the client's cache of bundles.</summary>
public static class BMEntry_Extension
{
    extension(BMEntry entry)
    {
        /// <summary>Whether this version of the bundle is missing on this machine.</summary>
        public bool IsPatchingRequired => !entry.IsPlayerBundle && !BundleCache.Has(entry.m_name, entry.m_version.Data);

        public bool IsPredownloadEligible => entry.IsRequiredDownload && entry.IsPatchingRequired;
    }
}
