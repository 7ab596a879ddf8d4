using Core;

namespace Mobu;

/// <summary>The newer calls of the game API, with typed answers.</summary>
public partial class GameAPIService(string domain) : APIService(domain);
