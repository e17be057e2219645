/*
 * Reads and writes the chosen sort order and direction of each list page, kept in static
 * LocalStorage fields that the kind number selects. An order is an index into the labels that
 * ListLabels.OrdersOf gives for the same kind, so both must agree on kinds. Writing takes any
 * index unchecked; reading brings it into range and stores the correction.
 */
namespace Tideward.Data;

/// <summary>
/// The stored order of the list pages. Kinds: 0 pilots; in the garage 1 mecha, 2 pilots, 3 equipment; 4 pilots of the base. 5 the
/// stores and 6 growth always start from the default.
/// </summary>
public static class ListOrder
{
    extension(DataTools)
    {
        // Not a pure read: a stored index outside the labels is overwritten and flushed. The 2 for
        // kind 4 is the last index of its three labels in OrdersOf, and must follow that list.
        public static int GetLocalStorageSort(int kind) => kind switch
        {
            0 => ClampStoredSort(ref LocalStorage.pilotSort, ListLabels.Pilots.Length - 1),
            1 => ClampStoredSort(ref LocalStorage.GarageWidgetGroupSort, ListLabels.Mecha.Length - 1),
            2 => ClampStoredSort(ref LocalStorage.GaragePilotSort, ListLabels.Pilots.Length - 1),
            3 => ClampStoredSort(ref LocalStorage.GarageWidgetSort, ListLabels.Pieces.Length - 1),
            4 => ClampStoredSort(ref LocalStorage.MCVPilotSort, 2),
            _ => 0,
        };

        // The Ｄ here and in most of these fields is a full-width letter, so a plain D names
        // something else; MCVPilotDescend has the plain one.
        public static bool GetLocalStorageＤescend(int kind) => kind switch
        {
            0 => LocalStorage.pilotＤescend,
            1 => LocalStorage.GarageWidgetGroupＤescend,
            2 => LocalStorage.GaragePilotＤescend,
            3 => LocalStorage.GarageWidgetＤescend,
            4 => LocalStorage.MCVPilotDescend,
            _ => true,
        };

        // Kinds without a case change no field, though the flush still runs.
        public static void SetLocalStorageSort(int kind, int order, bool descending)
        {
            switch (kind)
            {
                case 0:
                    (LocalStorage.pilotSort, LocalStorage.pilotＤescend) = (order, descending);
                    break;
                case 1:
                    (LocalStorage.GarageWidgetGroupSort, LocalStorage.GarageWidgetGroupＤescend) = (order, descending);
                    break;
                case 2:
                    (LocalStorage.GaragePilotSort, LocalStorage.GaragePilotＤescend) = (order, descending);
                    break;
                case 3:
                    (LocalStorage.GarageWidgetSort, LocalStorage.GarageWidgetＤescend) = (order, descending);
                    break;
                case 4:
                    (LocalStorage.MCVPilotSort, LocalStorage.MCVPilotDescend) = (order, descending);
                    break;
            }

            LocalStorage.Flush();
        }
    }

    /// <summary>
    /// Takes the field by reference so that the repair reaches storage: with 11 pilot labels, a
    /// stored 12 becomes 10 and -1 becomes 0. It flushes only after a repair, so ordinary reads
    /// write nothing.
    /// </summary>
    private static int ClampStoredSort(ref int stored, int largest)
    {
        if (stored < 0 || stored > largest)
        {
            stored = Math.Clamp(stored, 0, largest);
            LocalStorage.Flush();
        }

        return stored;
    }
}
