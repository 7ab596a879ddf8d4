using Engine;

using var host = new WindowHost("Mobu");
host.Run();
return 0;
