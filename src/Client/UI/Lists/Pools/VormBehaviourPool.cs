/*
 * Hands out copies of one template, placed below a root, through an inner pool that is made on
 * first use; Clear gives back the copies that are in use.
 */
using Engine;

namespace Core;

/// <summary>Rows of equal widgets below one parent, copied from a template.</summary>
public class VormBehaviourPool : Component
{
    [InTemplate]
    private Transform _tfRoot;

    [InTemplate]
    private Transform _tfPrefab;

    private VormPool<Transform> _pools;

    public Transform Root => _tfRoot;

    public Transform Prefab => _tfPrefab;

    private VormPool<Transform> Pools => _pools ??= new(() => _tfPrefab.Owner.Copy(_tfRoot.Owner).Transform);

    public Transform Get() => Pools.Get();

    public new T Get<T>()
        where T : class => Pools.Get().Owner.Get<T>();

    /// <summary>Takes all back.</summary>
    public void Clear() => Pools.ReleaseActiveItems();

    /// <summary>
    /// The template is just the source of the copies, so it is hidden itself.
    /// </summary>
    protected override void Created() => _tfPrefab.Owner.Active = false;
}
