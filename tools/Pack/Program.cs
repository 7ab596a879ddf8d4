using System.Diagnostics;
using Mobu.Pack.Creatures;

if (args is ["creatures", var art, var output])
{
    var watch = Stopwatch.StartNew();
    CreaturePass.Run(art, output);
    System.Console.WriteLine($"creatures packed in {watch.ElapsedMilliseconds} ms");
}
return 0;
