using System;
using System.Threading.Tasks;

namespace Core;

/// <summary>Where the data system looks for a record that it does not hold yet.</summary>
public interface IDataRepository
{
    bool CanGet(Type type, string key);

    bool CanGetAsync(Type type, string key);

    Data? Get(Type type, string key);

    Task<Data?> GetAsync(Type type, string key);

    void Init(DataSystem system);
}
