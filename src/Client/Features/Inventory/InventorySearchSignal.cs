/*
 * Carries no data; InventoryView emits it when it filters by a search text that isn't blank.
 */
namespace Mobu;

public class InventorySearchSignal;
